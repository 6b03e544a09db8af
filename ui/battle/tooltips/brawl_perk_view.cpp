#include "ui/battle/tooltips/brawl_perk_view.h"

#include "core/util/localize.h"
#include "data/records/battles/passive_static_data.h"
#include "events/battle_choice_events.h"
#include "ui/battle/parts/battle_parts.h"
#include "ui/widgets/tooltip.h"

namespace Zal {

using namespace BattleParts;

void BrawlPerkView::Describe(Engine::Fields& fields) {
  fields("_face", _face, Engine::OnSameObject{});
  fields("_hold", _hold, Engine::OnSameObject{});
  fields("_perkIconApplier", _perkIconApplier);
}

void BrawlPerkView::ArrangeTemplate() {
  PutPart(Owner(), {}, {SIDE, SIDE});
  MakeSurface(*_face, Hex(0x4A3A86));
  _face->IsRaycastTarget = true;
  constexpr float ICON = AbilityIconApplier::SIDE;
  PutPart(_perkIconApplier->Owner(), {}, {ICON, ICON});
  _perkIconApplier->Owner().LocalScale = {SIDE / ICON, SIDE / ICON, 1};
}

void BrawlPerkView::OnEnabled() {
  _listeners.Add(_hold->Tapped, [this] { ShowTooltip(); });
  _listeners.Add(_hold->Held, [this] {
    ShowTooltip();
    EventDelegate::FireBrawlPerkHoldEvent(_perk);
  });
  _listeners.Add(_hold->Released, [] {
    Tooltip::Hide();
    EventDelegate::FireBrawlPerkReleaseEvent();
  });
}

void BrawlPerkView::SetupBrawlPerkIcon(const Ptr<IBrawlPosPassive>& perk) {
  _perk = perk && perk->IsValid("") ? perk : nullptr;
  const auto passive = _perk ? _perk->GetFirstPerkPassive() : nullptr;
  _perkIconApplier->SetupAbilityIcon(passive ? passive->GetAbilityIcon()
                                             : AssetIdentifier("appcommon", "Icon_Perk_Disabled.png"));
  _perkIconApplier->SetAvailable();
}

void BrawlPerkView::ShowTooltip() const {
  if (!_perk) return Tooltip::Show(*this, "", Localize("IDS_EMPTY_PERK_SLOT_2"));
  const auto passive = _perk->GetFirstPerkPassive();
  Tooltip::Show(*this, Localize(_perk->GetPerkPositionLoc()),
                Localize(_perk->GetPerkPositionDescLoc()) + "\n" +
                    (passive ? Localize(passive->Name) + ": " + Localize(passive->Description) : ""));
  EventDelegate::FireOpenBrawlPerkTooltipEvent(_perk);
}

}  // namespace Zal
