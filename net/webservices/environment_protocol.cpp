#include "net/webservices/environment_protocol.h"

#include "base/values/utf8.h"
#include "engine/fields/fields.h"
#include "net/protocol/sfc_token.h"
#include "net/runtime/network_information.h"
#include "net/webservices/http_protocol.h"
#include "net/webservices/request_error.h"
#include "net/webservices/web_service_json.h"

namespace OrvexNet {

using Engine::Ptr;
using Engine::Task;
using Orvex::Format;
using Orvex::JsonValue;

namespace {

struct ErrorMessage : Engine::Object {
  void Describe(Engine::Fields& fields) override {
    fields("code", Code);
    fields("message", Message);
  }
  std::string Code, Message;
};

// As in "text/plain; charset=utf-8".
struct ContentType {
  explicit ContentType(const HttpHeaderMap& headers) {
    const auto header = headers.find("Content-Type");
    if (header == headers.end())
      throw VereziSerializer::InvalidContent("The response did not specify the content type.");
    std::vector<std::string> parts = Orvex::Split(header->second, ';');
    MediaType = Orvex::ToLower(Orvex::Trim(parts.front()));
    const size_t slash = MediaType.find('/');
    if (slash == 0 || slash == MediaType.npos || slash + 1 == MediaType.size())
      throw VereziSerializer::InvalidContent("The response contains an invalid content type.");
    for (const std::string& part : parts) {
      const std::string parameter = Orvex::ToLower(Orvex::Trim(part));
      if (parameter.starts_with("charset=")) Charset = Orvex::Replace(parameter.substr(8), "\"", "");
    }
  }
  std::string MediaType, Charset = "utf-8";
};

std::string ToUtf8(const std::string& text, const std::string& charset) {
  if (charset == "utf-8" || charset == "us-ascii") return text;
  if (charset != "iso-8859-1")
    throw VereziSerializer::InvalidContent(Format("The response's charset \"{0}\" is unknown.", charset));
  std::string converted;
  for (const unsigned char character : text) converted += Orvex::ToUtf8(character);
  return converted;
}

}  // namespace

void HttpText::Describe(Engine::Fields& fields) { fields("text", Text); }

// --- Bodies

std::string VereziSerializer::Serialize(const HttpRequest& request) {
  if (!request.Body || request.Body.As<HttpVoid>()) return "";
  return JsonValue(WebServiceJson().WriteBody(*request.Body)).ToJson();
}

Ptr<Engine::Object> VereziSerializer::Deserialize(const RawHttpResponse& answer, const ResponseType& type) {
  const Ptr<Engine::Object> body = type.New();
  if (body.As<HttpVoid>()) return body;
  const ContentType content(answer.Headers);
  const Ptr<HttpText> text = body.As<HttpText>();
  if (content.MediaType == "application/json" && !text) {
    JsonValue data = JsonValue::Parse(ToUtf8(answer.Body, content.Charset));
    if (data.As<JsonValue::Array>()) data = JsonValue::Object{{HttpList::ITEMS, data}};
    AnswerJson().ReadObject(data, *body);
  } else if (content.MediaType == "text/plain" && text) {
    text->Text = ToUtf8(answer.Body, content.Charset);
  } else if (content.MediaType == "application/octet-stream" && text) {
    text->Text = answer.Body;
  } else {
    throw InvalidContent(Format("Unable to parse the response's \"{0}\" content type.", content.MediaType));
  }
  return body;
}

// --- Requests and responses

Task<ResponseInstruction> VereziProtocolHandler::SendAsync(RequestInstruction instruction,
                                                           Engine::CancellationToken token) {
  co_return MakeResponse(co_await _protocol->SendAsync(MakeRequest(instruction), token, instruction.Timeout),
                         instruction.Request->Response);
}

RawHttpRequest VereziProtocolHandler::MakeRequest(const RequestInstruction& instruction) const {
  const HttpRequest& request = *instruction.Request;
  RawHttpRequest raw{request.Method};
  raw.Url = Format("{0}/{1}/{2}", _network->EnvironmentUrl(), request.Route->FullPath(), request.Command);
  if (!request.Query.empty()) raw.Url += "?" + request.Query;
  raw.Headers = instruction.AllHeaders();
  raw.Headers["Content-Type"] = "application/json; charset=utf-8";
  raw.Body = VereziSerializer::Serialize(request);
  return raw;
}

ResponseInstruction VereziProtocolHandler::MakeResponse(const RawHttpResponse& answer,
                                                        const ResponseType& type) {
  const auto response = Engine::New<HttpResponse>(HttpResponse{answer.Headers, nullptr});
  if (!HttpError::ParseStatusCode(answer.Code)) {
    response->Body = VereziSerializer::Deserialize(answer, type);
    return {response, answer.Code};
  }
  try {
    response->Body = VereziSerializer::Deserialize(answer, ResponseType::Of<ErrorMessage>());
  } catch (const Engine::Error&) {
    // The status tells enough about a failure, whose body may be a page for people.
    return {response, answer.Code};
  }
  const auto message = response->Body.As<ErrorMessage>();
  return {response, answer.Code, message->Message, message->Code};
}

Task<ResponseInstruction> TokenAuthorizationHandler::SendAsync(RequestInstruction instruction,
                                                               Engine::CancellationToken token) {
  if (!_token->Token().empty())
    instruction.AdditionalHeaders["Authorization"] = Format("Token {0}", _token->Token());
  co_return co_await Inner->SendAsync(instruction, token);
}

}  // namespace OrvexNet
