// The state of the authored data in version control, as some authoring tools write it beside the data. Ours
// don't.
#pragma once
#include "base/values/dictionary.h"
#include "data/records/record.h"

namespace Zal {

struct PerforceFileInfo : Record {
  std::string DepotFileLocation;  // the data has only FileName and Changelist
  std::string FileName;
  int32_t Revision = 0;
  std::string ActionChange;
  int32_t Changelist = 0;
  std::string Filetype;

  void Describe(Fields& fields) override;
};

struct PerforceInfo : Record {
  Orvex::Dictionary<std::string, Ptr<PerforceFileInfo>> FilesInfo;
  int32_t Changelist = 0;
  std::string ClientName;

  void Describe(Fields& fields) override;
};

}  // namespace Zal
