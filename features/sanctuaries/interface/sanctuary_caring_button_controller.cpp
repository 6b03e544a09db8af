#include "features/sanctuaries/interface/sanctuary_caring_button_controller.h"

#include "core/util/localize.h"
#include "features/sanctuaries/manager/sanctuary_manager.h"
#include "features/sanctuaries/widgets/sanctuary_tool_tip_creature_controller.h"
#include "session/player/resource_manager.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/tooltip.h"

namespace Zal {

namespace {

struct Words {
  const char *Name, *Symbol;
};
Words WordsOf(CaringType kind) {
  switch (kind) {
    case CaringType::Food:
      return {"IDS_SANCTUARY_FOOD", "<sprite=food>"};
    case CaringType::Play:
      return {"IDS_SANCTUARY_PLAY", "<sprite=toys>"};
    default:
      return {"IDS_SANCTUARY_INTERACTION", "<sprite=brushes>"};
  }
}

}  // namespace

void SanctuaryCaringButtonController::Describe(Engine::Fields& fields) {
  fields("_button", _button, Engine::OnSameObject{});
  fields("_trigger", _trigger, Engine::OnSameObject{});
  fields("_fill", _fill);
  fields("_name", _name);
  fields("_count", _count);
}

void SanctuaryCaringButtonController::ArrangeTemplate() {
  PlacePart(*_fill, {0, 0, WIDTH, HEIGHT});
  PlacePart(*_name, {10, 12, WIDTH - 20, 60});
  PlacePart(*_count, {10, 72, WIDTH - 20, 66});
  StyleLabel(*_name, 40, Engine::TextAlignment::Centre);
  StyleLabel(*_count, 46, Engine::TextAlignment::Centre);
  MakeSurface(*_fill, Engine::Hex(0x10202C, 0.55f));
}

void SanctuaryCaringButtonController::OnEnabled() {
  _listeners.Add(_trigger->Tapped, [this] {
    if (_caringType != CaringType::Invalid && _button->IsInteractable()) Clicked.Raise(_caringType);
  });
  _listeners.Add(_trigger->Held, this, &SanctuaryCaringButtonController::ShowToolTip);
  _listeners.Add(_trigger->Released, [] { Tooltip::Hide(); });
}

void SanctuaryCaringButtonController::SetKind(CaringType kind) {
  _caringType = kind;
  _name->SetText(Localize(WordsOf(kind).Name));
  ShowWaiting(0);
}

void SanctuaryCaringButtonController::SetPreferred(bool isPreferred) {
  _name->Colour = isPreferred ? Engine::Hex(0xFFD84D) : Engine::Colour();
}

void SanctuaryCaringButtonController::ShowWaiting(float share) {
  const int64_t count = ResourceManager::Instance().GetCurrencyAmount(CaringRules::ResourceOf(_caringType));
  _count->SetText(std::string(WordsOf(_caringType).Symbol) + " " + std::to_string(count));
  const float waiting = count > 0 ? share : 1;
  _fill->Owner().SetActive(waiting > 0);
  Engine::RectOf(*_fill).SetSize({WIDTH * waiting, HEIGHT});
  _button->SetInteractable(count > 0 && share <= 0);
}

void SanctuaryCaringButtonController::ShowToolTip() {
  if (!Dino || Dino->IsReleased()) return;
  const int64_t dna = SanctuaryManager::ComputeCaringDNAReward(SanctuaryManager::Instance().SanctuaryInVisit,
                                                               Dino, _caringType);
  SanctuaryToolTipCreatureController::ShowReward(
      Dino->Species(), Localize(WordsOf(_caringType).Name) + "\n<sprite=3> " + std::to_string(dna) +
                           "   <sprite=creatures> " + std::to_string(CaringRules::PointsOfCare(*Dino)));
}

}  // namespace Zal
