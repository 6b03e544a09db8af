// A POST request whose body has several parts, such as the fields of a form with files.
#pragma once
#include <vector>

#include "sdk/http/http_messages.h"

namespace Kestova {

class MultipartRequestBuilder {
 public:
  static MultipartRequestBuilder Mixed(std::string uri) { return {std::move(uri), "mixed"}; }
  static MultipartRequestBuilder FormData(std::string uri) { return {std::move(uri), "form-data"}; }

  MultipartRequestBuilder& Part(const std::string& contentType, std::string body);
  // A field of a form. One with the name of a file is sent as a file.
  MultipartRequestBuilder& FormField(const std::string& name, const std::string& contentType,
                                     std::string body, const std::string& filename = "");
  // Of the latest part; of the request while there is none.
  MultipartRequestBuilder& Header(const std::string& name, const std::string& value);

  HttpRequest Build() const;

 private:
  MultipartRequestBuilder(std::string uri, std::string subtype)
      : _builder(HttpRequestBuilder::Post(std::move(uri))), _subtype(std::move(subtype)) {}

  struct BodyPart {
    HttpHeaders Headers;
    std::string Body;
  };
  HttpRequestBuilder _builder;
  std::string _subtype;
  std::vector<BodyPart> _parts;
};

}  // namespace Kestova
