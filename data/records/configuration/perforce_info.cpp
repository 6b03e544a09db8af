#include "data/records/configuration/perforce_info.h"

namespace Zal {

void PerforceFileInfo::Describe(Fields& fields) {
  fields("fn", FileName);
  fields("cl", Changelist);
}

void PerforceInfo::Describe(Fields& fields) {
  fields("f", FilesInfo);
  fields("cl", Changelist);
  fields("cn", ClientName);
}

}  // namespace Zal
