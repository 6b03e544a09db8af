#include "creatures/roster/recycling_info_controller.h"

#include "core/util/localize.h"
#include "core/util/number_text.h"

namespace Zal {

namespace {
// In the order in which they are listed.
constexpr std::pair<const char*, const char*> RARITIES[] = {{"Common", "IDS_RARITY_COMMON"},
                                                            {"Rare", "IDS_RARITY_RARE"},
                                                            {"Epic", "IDS_RARITY_EPIC"},
                                                            {"Legendary", "IDS_RARITY_LEGENDARY"},
                                                            {"Unique", "IDS_RARITY_UNIQUE"}};
}  // namespace

void RecyclingInfoController::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_description", _description);
  fields("_inTankText", _inTankText);
  fields("_rarityLines", _rarityDna, Engine::Count{std::size(RARITIES)});
  fields("_closeButton", _closeButton);
}

void RecyclingInfoController::SetPopupParameters(const Parameters& parameters) {
  _title->SetText(Localize("IDS_TAB_RECYCLING"));
  _description->SetText(Localize("IDS_RECYCLE_EXPLANATION"));
  const auto dna = parameters.getParam(DNALIST);
  _inTankText->SetText(dna.empty() ? "" : Localize("IDS_RECYCLE_IN_TANK"));
  for (size_t i = 0; i < _rarityDna.size(); i++) {
    const auto found = dna.find(RARITIES[i].first);
    const bool isInTank = found != dna.end();
    _rarityDna[i]->SetText(isInTank ? Localize(RARITIES[i].second) + ": " + TextOfNumber(found->second) : "");
  }
  CloseOnClick(_closeButton);
}

}  // namespace Zal
