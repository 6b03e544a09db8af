#include "base/json/indented_json.h"

#include <rapidjson/prettywriter.h>
#include <rapidjson/reader.h>
#include <rapidjson/stringbuffer.h>

#include "engine/core/error.h"

namespace Orvex {

std::string IndentJson(const std::string& json) {
  rapidjson::StringBuffer indented;
  rapidjson::PrettyWriter<rapidjson::StringBuffer> writer(indented);
  writer.SetIndent(' ', 2);
  rapidjson::StringStream source(json.c_str());
  if (!rapidjson::Reader().Parse(source, writer)) throw Engine::FormatError("This is no JSON: " + json);
  return {indented.GetString(), indented.GetSize()};
}

}  // namespace Orvex
