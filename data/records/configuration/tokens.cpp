#include "data/records/tokens.h"

#include "data/framework/type_tokens.h"
#include "data/records/configuration/layout_pattern_data.h"
#include "data/records/configuration/perforce_info.h"
#include "data/records/configuration/popup_data.h"

namespace Zal {

void RegisterConfigurationRecords(TypeTokens& tokens) {
  tokens.Add<LayoutPatternData>("LaPaDa");
  tokens.Add<PerforceFileInfo>("P4FI");
  tokens.Add<PerforceInfo>("P4I");
  tokens.Add<PopupData>("PoDa");
  tokens.Add<PopupDataWrapper>("Po");
  tokens.Add<PopupList>("PoLi");
}

}  // namespace Zal
