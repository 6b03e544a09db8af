#include "data/framework/online_option_utils.h"

#include "base/support/hash_helper.h"
#include "data/framework/online_option_compression.h"

namespace Zal {

std::string OnlineOptionUtils::GetChecksum(std::string_view data) {
  return Orvex::ToLower(
      Orvex::HashHelper::ConvertToString(Orvex::HashWriter::DigestOf(Orvex::DigestKind::Md5, data)));
}

std::string OnlineOptionUtils::GetEncodedKey2(std::string_view name) {
  constexpr int32_t LONG_NAME = 19;
  if (name.starts_with("DB") || name.starts_with("MO")) {
    name.remove_prefix(2);
  } else if (Orvex::Utf16Length(name) >= LONG_NAME) {
    name.remove_prefix(Orvex::Utf16Prefix(name, 2).size());
  }
  return "E2" + std::string(name);
}

OnlineOptionUtils::CompressedRecords OnlineOptionUtils::CreateCompressedDictionary(
    const Orvex::Dictionary<std::string, Ptr<Record>>& records) {
  CompressedRecords compressed;
  for (const auto& [guid, record] : records) {
    const std::string json = WriteRecord(*record);
    compressed[guid] =
        OnlineOptionCompression::SplitBase64Data(OnlineOptionCompression::CompressDataToBase64(json));
  }
  return compressed;
}

void OnlineOptionUtils::AddTarget(Orvex::Dictionary<std::string, Ptr<Record>>& records, const Link& link) {
  Ptr<Record> record = ResolveLink(link, MissingLink::Warns);
  if (!record) throw Engine::InvalidOperation("There is no record " + link.Guid);
  if (!records.Add(link.Guid, std::move(record))) {
    throw Engine::InvalidOperation("Two links lead to " + link.Guid);
  }
}

}  // namespace Zal
