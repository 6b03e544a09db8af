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

  // By the folders in which the files lie.
  static LocalAuthoredData Assemble(const DataFiles& files, const AuthoredData& members);
  // From the text of a data set that brings its own list: {"ldata": {"DB_CREATURE": [LINKS], "INVS": LINK}}.
  // Throws FormatError for anything else.
  static LocalAuthoredData Parse(std::string_view json);
};

}  // namespace Zal
