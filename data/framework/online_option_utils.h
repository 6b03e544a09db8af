// Names and checksums of what the server delivers.
#pragma once
#include "base/values/dictionary.h"
#include "data/framework/record.h"

namespace Zal {

struct OnlineOptionUtils {
  // The MD5 of the text as 32 lower-case digits. Client and server compare it to tell what has changed.
  static std::string GetChecksum(std::string_view data);
  // The key of the compressed form of what has this name.
  static std::string GetEncodedKey2(std::string_view name);

  // Records by GUID, each as the pieces that a delivery holds. Throws InvalidOperation for a record that a
  // link doesn't lead to, and for two links to the same one.
  using CompressedRecords = Orvex::Dictionary<std::string, std::vector<std::string>>;
  static CompressedRecords CreateCompressedDictionary(
      const Orvex::Dictionary<std::string, Ptr<Record>>& records);
  template <class T>
  static CompressedRecords CreateCompressedDictionary(const std::vector<DataLink<T>>& links) {
    Orvex::Dictionary<std::string, Ptr<Record>> records;
    for (const DataLink<T>& link : links) AddTarget(records, link);
    return CreateCompressedDictionary(records);
  }

 private:
  static void AddTarget(Orvex::Dictionary<std::string, Ptr<Record>>& records, const Link& link);
};

}  // namespace Zal
