// Which of the records that ship with the game belong to which table or configuration: their GUIDs, by the
// member's key, such as "DB_CREATURE".
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "base/values/dictionary.h"

namespace Zal {

class AuthoredData;
class DataFiles;

struct LocalAuthoredData {
  // For a configuration it is one GUID.
  Orvex::Dictionary<std::string, std::vector<std::string>> Data;

  // As the data set's own list says, or else by the folders in which the files lie. Throws FormatError for a
  // list that isn't {"ldata": {"DB_CREATURE": [LINKS], "INVS": LINK}}.
  static LocalAuthoredData Of(const DataFiles& files, const AuthoredData& members);
};

}  // namespace Zal
