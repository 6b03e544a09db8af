// What a writer of data easily gets wrong: misspelt members, links that lead nowhere, amounts below 0. Files and published data
// are checked alike.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "data/framework/authored_type.h"

namespace Zal {

class DataFiles;

class DataCheck {
 public:
  // The class of the record with a GUID, or none when there is no such record.
  using ClassOf = std::function<const AuthoredType*(const std::string& guid)>;
  // Without one, links aren't followed.
  explicit DataCheck(ClassOf classOf = {}) : _classOf(std::move(classOf)) {}

  // The faults of a record that should be of this class, as in "line 4: nme is no member".
  std::vector<std::string> FaultsOf(const std::string& json, const AuthoredType& type) const;

  // Those of a whole data set, each with its file.
  static std::vector<std::string> FaultsOf(const DataFiles& files);

 private:
  const ClassOf _classOf;
};

// The class that a record's JSON names, or none.
const AuthoredType* ClassIn(const std::string& json);

}  // namespace Zal
