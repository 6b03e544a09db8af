#include "creatures/sheet/rarity_banner.h"

#include "core/util/localize.h"
#include "events/creature_upgrade_events.h"
#include "ui/widgets/movements.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

void RarityBanner::Describe(Engine::Fields& fields) {
  fields("_banner", _banner);
  fields("_rarityName", _rarityName);
}

void RarityBanner::ArrangeTemplate() {
  auto& plate = _banner->Add<Engine::GradientImage>();
  constexpr Engine::Colour EDGE = Engine::Hex(0x0D1B2E, 0.75f);
  plate.Corners = {EDGE, EDGE, EDGE, EDGE};
  plate.IsRaycastTarget = false;
  Engine::RectOf(_banner->AddChild("Shape"));
  PutPart(Owner(), {0, 330}, {1080, 150});
  PutPart(*_banner, {0, 0}, {1080, 150});
  PutPart(_rarityName->Owner(), {0, 0}, {1080, 130});
  _rarityName->FontSize = 92;
  _rarityName->IsBold = true;
  _rarityName->Alignment = Engine::TextAlignment::Centre;
  _rarityName->IsRaycastTarget = false;
}

void RarityBanner::OnEnabled() {
  _banner->SetActive(false);
  _rarityName->Owner().SetActive(false);
  _listeners.Add(EventDelegate::TriggerRarityBanner, this, &RarityBanner::Show);
}

void RarityBanner::Show(const Ptr<RarityStaticData>& rarity) {
  _rarityName->SetText(Localize(rarity->LocalizedName));
  _rarityName->Colour = rarity->TextColor;
  _banner->SetActive(true);
  _rarityName->Owner().SetActive(true);
  StopRoutines();
  Start(ShowAndGo());
}

Engine::Routine RarityBanner::ShowAndGo() {
  Engine::Routine appearing = PopIn(_rarityName->Owner());
  co_await std::move(appearing);
  co_await Engine::Seconds(1.6);
  _banner->SetActive(false);
  _rarityName->Owner().SetActive(false);
}

}  // namespace Zal
