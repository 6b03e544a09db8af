// The form in which records travel from the server: their JSON, compressed with Deflate, as Base64, cut into
// pieces.
#pragma once
#include "data/framework/authored_json.h"

namespace Zal {

struct OnlineOptionCompression {
  static constexpr size_t EncodedDataChunkSize = 65535;
  // A few bytes can stand for a thousand times as many. The largest records take less than one megabyte.
  static constexpr size_t MAX_TEXT_SIZE = 64 << 20;

  static std::string CompressDataToBase64(std::string_view text);
  static std::vector<std::string> SplitBase64Data(std::string_view base64);
  // The pieces as a JSON list, and as an object with that list under "data": what a configuration is in a
  // delivery.
  static std::string CompressDataAsJsonArray(std::string_view text);
  static std::string CompressDataAsJsonObject(std::string_view text);

  // Throws FormatError for damaged data, and for more than MAX_TEXT_SIZE.
  static std::string Uncompress(std::vector<std::string> pieces);
  // None when the text doesn't fit the class, which is logged. Throws as Uncompress and ReadRecord do.
  static Ptr<Record> UncompressDataAndCreate(std::vector<std::string> pieces, const AuthoredType& type,
                                             std::string_view name = "");
  template <class T>
  static Ptr<T> UncompressDataAndCreate(std::vector<std::string> pieces, std::string_view name = "") {
    return CastRecord<T>(UncompressDataAndCreate(std::move(pieces), AUTHORED_TYPE<T>, name));
  }
};

}  // namespace Zal
