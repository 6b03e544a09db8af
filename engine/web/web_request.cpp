#include "engine/web/web_request.h"

#include <strings.h>

namespace Engine {

std::optional<std::string> WebResponse::Header(std::string_view name) const {
  for (const WebHeader& header : Headers) {
    if (header.Name.size() == name.size() &&
        ::strncasecmp(header.Name.data(), name.data(), name.size()) == 0) {
      return header.Value;
    }
  }
  return std::nullopt;
}

}  // namespace Engine
