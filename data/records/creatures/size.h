// A size class of creatures: "Small", "Medium" or "Large" by its developer name.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct Size : Record {
  std::string DevName;
  std::string LabSceneName;

  void Describe(Fields& fields) override;
};
using SizeWrapper = AuthoredObjectWrapper<Size>;

}  // namespace Zal
