#include "creatures/cards/icon_state_base.h"

#include "data/records/creatures/creature_static_data.h"
#include "session/player/player_save.h"

namespace Zal {

void IconStateBase::Enter(const Engine::Ptr<CreatureStaticData>& data,
                          const Engine::Ptr<Parameters>& additional) {
  _data = data;
  std::string skin;
  const bool hasSkin = additional && additional->TryGetValue(SKIN, skin);
  _card->ShowSpecies(*data, Look(), hasSkin ? data->GetCreatureSkinIcon(skin) : data->GetIcon());
}

void IconStateBase::BindButton() {
  ClearButton();
  _card->Button->Clicked.Add([this] { FireCallback(); });
}

void IconStateBase::ClearCard() {
  ClearButton();
  _card->ShowLine(CreatureCard::Line::None);
  _card->ExpBar->ResetAnimation();
  _card->ClassIcon->SetActive(false);
  _card->HybridIcon->Owner().SetActive(false);
  _card->Glow->Owner().SetActive(false);
  _card->ClearPortrait();
}

Engine::Ptr<Creature> IconStateBase::OwnedCreature() const {
  return _data ? PlayerSave::Instance().GetOwnedCreature(*_data) : nullptr;
}

}  // namespace Zal
