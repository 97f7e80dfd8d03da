/** HTTP messages as the application server holds them. */
import { binaryData, integer, list, text } from '@/model/fields'
import { type Structure, structure } from '@/model/forms'

/**
 * Builds HTTP requests and responses from one shared field record and one factory. The numbered
 * header and parameter structures have the same two fields and differ in their names, which the
 * types keep apart. `request` joins one parameter structure and one header structure into the
 * fields of a request.
 */
const pair = { Name: text(), Value: text() }

/**
 * All ten header and parameter structures receive the same `pair` object, so a field added to
 * `pair` appears in each of them.
 */
export const HTTPHeaderRec = structure('HTTPHeader', pair)
export const HTTPHeader2Rec = structure('HTTPHeader2', pair)
export const HTTPHeader3Rec = structure('HTTPHeader3', pair)
export const HTTPHeader4Rec = structure('HTTPHeader4', pair)
export const HTTPHeader5Rec = structure('HTTPHeader5', pair)

export const URLQueryParameterRec = structure('URLQueryParameter', pair)
export const URLQueryParameter2Rec = structure('URLQueryParameter2', pair)
export const URLQueryParameter3Rec = structure('URLQueryParameter3', pair)
export const URLQueryParameter4Rec = structure('URLQueryParameter4', pair)
export const URLQueryParameter5Rec = structure('URLQueryParameter5', pair)

/**
 * `P` and `H` are inferred from the arguments, so the result keeps the exact structure names.
 * `typeof pair` limits both arguments to structures with the name and value fields.
 */
const request = <P extends string, H extends string>(parameter: Structure<P, typeof pair>, header: Structure<H, typeof pair>) => ({
  BaseURL: text(),
  URLPath: text(),
  URLQueryParameters: list(parameter),
  HTTPMethod: text(),
  Headers: list(header),
  RequestText: text(),
  RequestBinary: binaryData(),
})

// Each request takes the header type with the next number.
export const HTTPRequestRec = structure('HTTPRequest', request(URLQueryParameterRec, HTTPHeader2Rec))
export const HTTPRequest2Rec = structure('HTTPRequest2', request(URLQueryParameter2Rec, HTTPHeader3Rec))
export const HTTPRequest3Rec = structure('HTTPRequest3', request(URLQueryParameter3Rec, HTTPHeader4Rec))
export const HTTPRequest4Rec = structure('HTTPRequest4', request(URLQueryParameter4Rec, HTTPHeader5Rec))
/**
 * The header numbering wraps round here: request 4 takes header 5, and request 5 goes back to the
 * header without a number.
 */
export const HTTPRequest5Rec = structure('HTTPRequest5', request(URLQueryParameter5Rec, HTTPHeaderRec))

/**
 * Shares `HTTPHeaderRec` with `HTTPRequest5Rec`, so a change to that header structure affects
 * both.
 */
export const HTTPResponseRec = structure('HTTPResponse', {
  StatusCode: integer(),
  StatusLine: text(),
  Headers: list(HTTPHeaderRec),
  ResponseText: text(),
  ResponseBinary: binaryData(),
})
