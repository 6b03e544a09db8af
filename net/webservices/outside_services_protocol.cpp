#include "net/webservices/outside_services_protocol.h"

#include "base/support/hash_helper.h"
#include "base/support/url_utility.h"
#include "engine/fields/fields.h"
#include "net/protocol/sfc_token.h"
#include "net/runtime/account_information.h"
#include "net/webservices/http_protocol.h"
#include "net/webservices/payload.h"
#include "net/webservices/request_error.h"
#include "net/webservices/web_service_json.h"

namespace OrvexNet {

using Engine::Task;
using Orvex::Format;
using Orvex::HashWriter;
using Orvex::JsonValue;
using Parameters = OutsideServicesProtocolHandler::Parameters;

void WebServicesConfiguration::Describe(Engine::Fields& fields) {
  fields("GamerIdCache", GamerIdCache);
  fields("RequestSigningWord", RequestSigningWord);
}

namespace {

std::string ToParameter(const JsonValue& value) {
  const auto* items = value.As<JsonValue::Array>();
  if (!items) return value.ToText();
  std::vector<std::string> texts;
  for (const JsonValue& item : *items) texts.push_back(item.ToText());
  return Orvex::Join(texts, ",");
}

// The command "guild/{id}" takes its "id" out of the parameters.
std::string ReplacePathParameters(const std::string& command, Parameters& parameters) {
  std::string replaced;
  size_t end = 0;
  for (size_t start; (start = command.find('{', end)) != command.npos;) {
    const size_t close = command.find('}', start);
    if (close == command.npos) break;
    const std::string name = command.substr(start + 1, close - start - 1);
    const auto parameter = parameters.find(name);
    if (parameter == parameters.end())
      throw Engine::ArgumentError(Format("The command \"{0}\" lacks its parameter \"{1}\".", command, name));
    replaced += command.substr(end, start - end) + Orvex::UrlUtility::Encode(parameter->second);
    parameters.erase(parameter);
    end = close + 1;
  }
  return replaced + command.substr(end);
}

std::string AddQueryParameters(std::string command, const Parameters& parameters) {
  char separator = '?';
  for (const auto& [name, value] : parameters) {
    command += separator + name + "=" + Orvex::UrlUtility::Encode(value);
    separator = '&';
  }
  return command;
}

void WriteLeaves(HashWriter& writer, const JsonValue& json) {
  if (const auto* members = json.As<JsonValue::Object>()) {
    std::map<std::string, const JsonValue*> sorted;
    for (const auto& [name, member] : *members) sorted[name] = &member;
    for (const auto& [name, member] : sorted) WriteLeaves(writer, *member);
  } else if (const auto* items = json.As<JsonValue::Array>()) {
    for (const JsonValue& item : *items) WriteLeaves(writer, item);
  } else if (const auto* flag = json.As<bool>()) {
    writer.Write(*flag ? "true" : "false");
  } else {
    writer.Write(json.ToText());
  }
}

}  // namespace

std::string OutsideServicesProtocolHandler::MakeHash(HttpMethod method, const std::string& command,
                                                     const Parameters& parameters, const JsonValue& body,
                                                     const std::string& signingWord, int64_t time) {
  HashWriter writer(Orvex::DigestKind::Md5);
  WriteLeaves(writer, body);
  writer.Write(command);
  for (const auto& [name, value] : parameters) writer.Write(value);
  writer.Write(NameOf(method));
  writer.Write(signingWord);
  writer.Write(time);
  return Orvex::ToLower(Orvex::HashHelper::ConvertToString(writer.Finish()));
}

Task<ResponseInstruction> OutsideServicesProtocolHandler::SendAsync(RequestInstruction instruction,
                                                                    Engine::CancellationToken token) {
  co_return MakeResponse(co_await _protocol->SendAsync(MakeRequest(instruction), token, instruction.Timeout),
                         instruction.Request->Response);
}

RawHttpRequest OutsideServicesProtocolHandler::MakeRequest(const RequestInstruction& instruction) const {
  const HttpRequest& request = *instruction.Request;
  const JsonValue::Object fields = WebServiceJson().WriteBody(*request.Body);
  Message message{request.Method, request.Command, {}, {}};
  RawHttpRequest raw{request.Method};
  std::string urlCommand = request.Command;
  if (request.Method == HttpMethod::Get) {
    for (const auto& [name, value] : fields) message.Parameters[name] = ToParameter(value);
    for (const auto& [name, values] : Orvex::UrlUtility::ParseQueryString(request.Query))
      message.Parameters[name] = Orvex::Join(values, ",");
    message.Command = ReplacePathParameters(request.Command, message.Parameters);
    urlCommand = AddQueryParameters(message.Command, message.Parameters);
  } else {
    message.Body = fields;
    raw.Body = message.Body.ToJson();
  }
  raw.Url = MakeUrl(request.Route->FullPath(), urlCommand);
  raw.Headers = instruction.AllHeaders();
  for (const auto& [name, value] : MakeHeaders(message)) {
    if (!raw.Headers.emplace(name, value).second)
      throw Engine::ArgumentError(Format("A request can't have its own header \"{0}\".", name));
  }
  return raw;
}

std::string OutsideServicesProtocolHandler::MakeUrl(const std::string& route,
                                                    const std::string& command) const {
  return Format("{0}{1}/command/{2}", RootUrl, route, command);
}

HttpHeaderMap OutsideServicesProtocolHandler::MakeHeaders(const Message& message) const {
  const int64_t time = Caller.Time->CurrentUnixTimestamp();
  const std::string hash =
      MakeHash(message.Method, message.Command, message.Parameters, message.Body, Caller.SigningWord, time);
  HttpHeaderMap headers{{"Authorization", Format("token {0}-{1}-{2}", hash, time, Caller.Token->Token())},
                        {"Caller-Identity", Caller.Account->IdentifierToString()}};
  if (!message.Body.IsNull()) headers["Content-Type"] = "application/json; charset=utf-8";
  return headers;
}

ResponseInstruction OutsideServicesProtocolHandler::MakeResponse(const RawHttpResponse& answer,
                                                                 const ResponseType& type) {
  const auto response = Engine::New<HttpResponse>(HttpResponse{answer.Headers, nullptr});
  try {
    if (answer.Body.empty()) throw Engine::FormatError("Response data is empty.");
    response->Body = Payload::Read(JsonValue::Parse(answer.Body), type);
  } catch (const Engine::Error&) {
    // The status tells enough about a failure, whose body may be a page for people.
    if (!HttpError::ParseStatusCode(answer.Code)) throw;
  }
  return {response, answer.Code};
}

std::string StatusProtocolHandler::MakeUrl(const std::string& route, const std::string& command) const {
  return Format("{0}command/{1}/{2}", RootUrl, route, command);
}

HttpHeaderMap StatusProtocolHandler::MakeHeaders(const Message&) const {
  return {{"Authorization", "token " + Caller.Token->Token()},
          {"Caller-Identity", Caller.Account->IdentifierToString()}};
}

}  // namespace OrvexNet
