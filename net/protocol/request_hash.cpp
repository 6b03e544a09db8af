#include "net/protocol/request_hash.h"

#include <algorithm>
#include <openssl/evp.h>

#include "base/values/text.h"
#include "net/protocol/sfc_request.h"
#include "net/protocol/sfc_serializer.h"

namespace OrvexNet {

namespace {

void WriteMapHash(const GameServerMap& map, std::string& output) {
  std::vector<const GameServerMap::Entry*> entries;
  for (const GameServerMap::Entry& entry : map) {
    if (!entry.first.starts_with('_')) entries.push_back(&entry);
  }
  std::sort(entries.begin(), entries.end(), [](auto* a, auto* b) { return a->first < b->first; });
  for (const GameServerMap::Entry* entry : entries) WriteHash(entry->second, output);
}

std::string Md5(std::string_view text) {
  unsigned char digest[EVP_MAX_MD_SIZE];
  unsigned int size = 0;
  if (EVP_Digest(text.data(), text.size(), digest, &size, EVP_md5(), nullptr) != 1) {
    throw Engine::InvalidOperation("The system's cryptography refuses MD5.");
  }
  static constexpr char DIGITS[] = "0123456789abcdef";
  std::string hexadecimal;
  for (unsigned int i = 0; i < size; i++) hexadecimal += {DIGITS[digest[i] >> 4], DIGITS[digest[i] & 15]};
  return hexadecimal;
}

}  // namespace

void WriteHash(const SessionValue& value, std::string& output) {
  switch (value.Type()) {
    case DataType::Null:
      break;
    case DataType::Bool:
      output += *value.If<bool>() ? "true" : "false";
      break;
    case DataType::UtfString:
      output += *value.If<std::string>();
      break;
    case DataType::Array:
      for (const SessionValue& element : *value.ToList()) WriteHash(element, output);
      break;
    case DataType::Object:
      WriteMapHash(*value.ToMap(), output);
      break;
    default:
      output += value.ToText();
  }
}

std::string GenerateHash(const SfcRequest& request, std::string_view salt, std::string_view sharedWord) {
  const Engine::Ptr<GameServerMap> entries = SfcSerializer::ToMap(request);
  entries->Remove("h");
  const std::pair<std::string_view, std::string_view> OWN[] = {
      {"command", request.Id()}, {"secret", sharedWord}, {"salt", salt}};
  for (const auto& [key, text] : OWN) {
    if (entries->Contains(key)) {
      throw Engine::ArgumentError("An item with the same key has already been added. Key: " +
                                  std::string(key));
    }
    (*entries)[key] = text;
  }
  std::string canonical;
  WriteMapHash(*entries, canonical);
  if (!Orvex::IsValidUtf8(canonical)) throw Engine::FormatError("A text isn't valid UTF-8.");
  return Md5(canonical);
}

}  // namespace OrvexNet
