/*
 * Builds the URLs of a backend's administration services, sends one request to them and turns the
 * answer into a JsonValue or a RestError. A call starts with UrlHelper, which escapes the
 * parameters, and goes on to MakeRest, which writes the body with a JSON writer of its own. That
 * writer walks the value recursively and escapes more than JSON itself demands. Nothing is shared
 * between calls, as each makes its own client.
 */
#include "devtools/options/rest_helper.h"

#include "base/values/text.h"
#include "engine/core/contains.h"
#include "engine/web/web_client.h"

namespace Orvex {

namespace {

constexpr const char* USER_AGENT = "Orvex Online Option Tool/1.x";
constexpr double SECONDS_TO_WAIT = 100;

// Runs while an error is being put together. A body that isn't JSON must not throw from here, or
// the caller would get a FormatError in place of the RestError with its status.
std::string ReasonIn(const std::string& body) {
  try {
    const JsonValue answer = body.empty() ? JsonValue() : JsonValue::Parse(body);
    const JsonValue* const reason = answer.Find("error");
    return reason ? reason->ToText() : "";
  } catch (const Engine::FormatError&) {
    return "";  // it comes from another server
  }
}

void AppendEscaped(std::string& json, uint32_t unit) {
  constexpr const char* DIGITS = "0123456789abcdef";
  json += "\\u";
  for (int shift = 12; shift >= 0; shift -= 4) json += DIGITS[unit >> shift & 15];
}

void AppendText(std::string& json, std::string_view text) {
  // The only ones above the first 128 that need it; in UTF-8, which is how they are found.
  static constexpr std::pair<std::string_view, uint32_t> LINE_ENDS[] = {
      {"\u0085", 0x85}, {"\u2028", 0x2028}, {"\u2029", 0x2029}};
  static constexpr std::string_view SHORT = "\\\t\n\r\f\b", LETTERS = "\\tnrfb", MARKUP = "<>&'\"";
  json += '"';
  for (size_t i = 0; i < text.size(); i++) {
    const char character = text[i];
    const auto* const end = std::ranges::find_if(
        LINE_ENDS, [&](const auto& lineEnd) { return text.substr(i).starts_with(lineEnd.first); });
    if (const size_t place = SHORT.find(character); place != SHORT.npos) {
      // The two strings go together by position: a tab is at 1 in SHORT, and 1 in LETTERS is 't'.
      // Anything added to one needs its partner in the other.
      json.append("\\") += LETTERS[place];
    } else if (uint8_t(character) < ' ' || Engine::Contains(MARKUP, character)) {
      AppendEscaped(json, uint8_t(character));
    } else if (end != std::end(LINE_ENDS)) {
      AppendEscaped(json, end->second);
      // Skips the remaining bytes of the line end. U+2028 has three in UTF-8: two are skipped here
      // and one by the loop.
      i += end->first.size() - 1;
    } else {
      json += character;
    }
  }
  json += '"';
}

void Append(std::string& json, const JsonValue& value) {
  const char* separator = "";
  if (const auto* const text = value.As<std::string>()) {
    AppendText(json, *text);
  } else if (const auto* const items = value.As<JsonValue::Array>()) {
    json += '[';
    // The exchange yields nothing for the first item and a comma from then on, so no comma is left
    // over at the end.
    for (const JsonValue& item : *items) Append(json += std::exchange(separator, ","), item);
    json += ']';
  } else if (const auto* const members = value.As<JsonValue::Object>()) {
    json += '{';
    for (const auto& [name, member] : *members) {
      AppendText(json += std::exchange(separator, ","), name);
      Append(json += ':', member);
    }
    json += '}';
  } else {
    json += value.ToJson();
  }
}

}  // namespace

// Goes byte by byte, so a character beyond ASCII becomes several numbers: "é" gives %C3%A9. A
// space gives %20, not a plus sign.
std::string UrlHelper::Encode(std::string_view text) {
  constexpr std::string_view DIGITS = "0123456789ABCDEF", OTHERS = "-._~";
  std::string encoded;
  for (const char character : text) {
    const bool isPlain = (character >= '0' && character <= '9') || (character >= 'a' && character <= 'z') ||
                         (character >= 'A' && character <= 'Z') || Engine::Contains(OTHERS, character);
    if (isPlain) {
      encoded += character;
    } else {
      encoded.append({'%', DIGITS[uint8_t(character) >> 4], DIGITS[uint8_t(character) & 15]});
    }
  }
  return encoded;
}

std::string UrlHelper::GetUrl(const AdministrationHosts& hosts, const std::string& service,
                              const std::string& command, const Parameters& parameters) {
  std::string url = Format("https://{0}-{1}-{2}-{3}.{4}/command/{5}", hosts.Prefix, service,
                           hosts.Environment, hosts.Server, hosts.Domain, command);
  // The first parameter follows '?', later ones '&', as in "?accountId=7&optionKey=a". Without
  // parameters the URL ends with the command, which lets the overload below append "/" and a
  // number.
  char separator = '?';
  for (const auto& [name, value] : parameters) {
    url += std::exchange(separator, '&');
    url += Encode(name) + "=" + Encode(value);
  }
  return url;
}

std::string UrlHelper::GetUrl(const AdministrationHosts& hosts, const std::string& service,
                              const std::string& command, int64_t id) {
  return GetUrl(hosts, service, command) + "/" + std::to_string(id);
}

std::string RestHelper::WriteJson(const JsonValue& value) {
  std::string json;
  Append(json, value);
  return json;
}

JsonValue RestHelper::MakeRest(const AdministrationHosts& hosts, const std::string& url,
                               const std::string& method, const JsonValue* content, const Headers& headers) {
  Engine::WebRequest request{.Url = url, .Method = method, .TimeoutSeconds = SECONDS_TO_WAIT};
  request.Headers = {{"Content-Type", content ? "application/json; charset=utf-8" : "application/json"},
                     {"User-Agent", USER_AGENT},
                     {"Connection", "close"}};
  for (const auto& [name, value] : headers) request.Headers.push_back({name, value});
  if (content) request.Body = WriteJson(*content);
  Engine::WebClient client({.AuthorityFile = hosts.AuthorityFile});
  const Engine::WebResponse response = client.Send(std::move(request)).Result();
  // Whole-number division lets 200 to 299 through. The message names the method and URL but leaves
  // out the request's headers, which carry the credentials.
  if (!response.IsSuccessful() || response.Code / 100 != 2)
    throw RestError(Format("{0} {1}: {2}", method, url, response.Error), response.Code,
                    ReasonIn(response.Body));
  return JsonValue::Parse(response.Body);
}

}  // namespace Orvex
