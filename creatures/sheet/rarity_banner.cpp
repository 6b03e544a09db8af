#include "creatures/sheet/rarity_banner.h"

#include "core/tween/animate.h"
#include "core/util/localize.h"
#include "events/creature_upgrade_events.h"
#include "ui/widgets/movements.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

void RarityBanner::Describe(Engine::Fields& fields) {
  fields("_light", _light);
  fields("_confetti", _confetti);
  fields("_banner", _banner);
  fields("_rarityName", _rarityName);
}

void RarityBanner::ArrangeTemplate() {
  auto& plate = _banner->Add<Engine::GradientImage>();
  constexpr Engine::Colour EDGE = Engine::Hex(0x0D1B2E, 0.75f);
  plate.Corners = {EDGE, EDGE, EDGE, EDGE};
  plate.IsRaycastTarget = false;
  Engine::RectOf(_banner->AddChild("Shape"));
  PutPart(Owner(), {0, 780}, {1080, 150});  // over the creature's head
  for (Engine::SceneObject* const part : {&_light->Owner(), &_confetti->Owner()})
    PutPart(*part, {0, -310}, {1500, 1500});
  PutPart(*_banner, {0, 0}, {1080, 150});
  PutPart(_rarityName->Owner(), {0, 0}, {1080, 130});
  _rarityName->FontSize = 92;
  _rarityName->IsBold = true;
  _rarityName->Alignment = Engine::TextAlignment::Centre;
  _rarityName->IsRaycastTarget = false;
  Engine::RectOf(GatherParts(*this)).Stretch();
}

void RarityBanner::OnEnabled() {
  _banner->SetActive(false);
  _rarityName->Owner().SetActive(false);
  _light->SetAlpha(0);
  _listeners.Add(EventDelegate::TriggerRarityBanner, this, &RarityBanner::Show);
}

void RarityBanner::Show(const Ptr<RarityStaticData>& rarity) {
  _rarityName->SetText(Localize(rarity->LocalizedName));
  _rarityName->Colour = rarity->TextColor;
  _banner->SetActive(true);
  _rarityName->Owner().SetActive(true);
  StopRoutines();
  _light->Colour = Lerp(rarity->TextColor, {1, 1, 1, 1}, 0.5f);
  _confetti->Throw();
  Start(Animate(1.6f, Easing::Linear, [this](float progress) { _light->SetAlpha(1 - progress); }));
  Start(ShowAndGo());
}

Engine::Routine RarityBanner::ShowAndGo() {
  co_await PopIn(_rarityName->Owner());
  co_await Engine::Seconds(1.6);
  _banner->SetActive(false);
  _rarityName->Owner().SetActive(false);
}

}  // namespace Zal
