#include "sdk/http/multipart_request_builder.h"

#include "base/support/guid.h"

namespace Kestova {

namespace {

// As forms name their fields: what could end the name, or begin a header of its own, stands there by its number.
std::string Quoted(const std::string& name) {
  return "\"" + Orvex::Replace(Orvex::Replace(Orvex::Replace(name, "\r", "%0D"), "\n", "%0A"), "\"", "%22") +
         "\"";
}

}  // namespace

MultipartRequestBuilder& MultipartRequestBuilder::Part(const std::string& contentType, std::string body) {
  _parts.push_back({{}, std::move(body)});
  return Header("Content-Type", contentType);
}

MultipartRequestBuilder& MultipartRequestBuilder::FormField(const std::string& name,
                                                            const std::string& contentType, std::string body,
                                                            const std::string& filename) {
  Part(contentType, std::move(body));
  const std::string file = filename.empty() ? "" : "; filename=" + Quoted(filename);
  return Header("Content-Disposition", "form-data; name=" + Quoted(name) + file);
}

MultipartRequestBuilder& MultipartRequestBuilder::Header(const std::string& name, const std::string& value) {
  if ((name + value).find_first_of("\r\n") != std::string::npos) {
    throw Engine::ArgumentError("The header " + name + " can't have several lines.");
  }
  if (_parts.empty()) {
    _builder.Header(name, value);
  } else {
    _parts.back().Headers[name] = value;
  }
  return *this;
}

HttpRequest MultipartRequestBuilder::Build() const {
  const std::string boundary = Orvex::Guid::NewGuid().ToText();
  std::string body;
  for (const BodyPart& part : _parts) {
    body += "--" + boundary + "\r\n";
    for (const auto& [name, value] : part.Headers) body += name + ": " + value + "\r\n";
    body += "\r\n" + part.Body + "\r\n";
  }
  body += "--" + boundary + "--\r\n";
  HttpRequestBuilder builder = _builder;
  return builder.Header("Content-Type", "multipart/" + _subtype + "; boundary=" + boundary)
      .Body(body)
      .Build();
}

}  // namespace Kestova
