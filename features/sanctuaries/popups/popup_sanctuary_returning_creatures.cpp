#include "features/sanctuaries/popups/popup_sanctuary_returning_creatures.h"

#include "commands/framework/ask.h"
#include "commands/sanctuaries/save_messages.h"
#include "core/util/localize.h"
#include "engine/interface/layout_group.h"
#include "events/collection_events.h"
#include "events/shell_events.h"
#include "session/player/player_save.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

void SanctuaryReturningCreatureCardController::Describe(Fields& fields) {
  fields("_dinoPreview", _dinoPreview);
  fields("_dinoName", _dinoName);
}

void SanctuaryReturningCreatureCardController::ArrangeTemplate() {
  PlacePart(*_dinoPreview, {0, 50, CreatureCard::WIDTH, CreatureCard::HEIGHT});
  PlacePart(*_dinoName, {0, 0, CreatureCard::WIDTH, 46});
  StyleLabel(*_dinoName, 34, Engine::TextAlignment::Centre);
}

void SanctuaryReturningCreatureCardController::Init(const SanctuaryDinoObject& returningCreature,
                                                    const CreatureStaticData& species) {
  _dinoPreview->ShowSpecies(species, CardLook::Owned, species.GetCreatureSkinIcon(returningCreature.SkinId));
  _dinoPreview->ShowLine(CreatureCard::Line::Level);
  _dinoPreview->LevelText->SetText("<sprite=3> " +
                                   std::to_string(returningCreature.GetEndOfDurationDnaRewardAmount()));
  _dinoName->SetText(Localize(species.LocalizedKeyName));
}

void PopupSanctuaryReturningCreatures::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_grid", _grid);
  fields("_collectAllButton", _collectAllButton);
  fields("_closeButton", _closeButton);
  fields("_creaturePreview", _creaturePreview);
}

void PopupSanctuaryReturningCreatures::ArrangeTemplate() {
  Engine::GridLayoutGroup::AddTo(*_grid,
                                 {CreatureCard::WIDTH, SanctuaryReturningCreatureCardController::HEIGHT},
                                 {16, 16}, 3, Engine::TextAlignment::Centre);
}

void PopupSanctuaryReturningCreatures::OnEnabled() {
  Popup::OnEnabled();
  CloseOnClick(_closeButton);
  _title->SetText(Localize("IDS_SANCTUARY_RETURNED_TITLE"));
  SetLabel(*_collectAllButton, Localize("IDS_SANCTUARY_COLLECT_ALL"));
  _listeners.Add(_collectAllButton->Clicked, [this] { Start(CollectAll()); });
}

void PopupSanctuaryReturningCreatures::OnFirstFrame() {
  for (const auto& dino : PlayerSave::Instance().Get<SanctuarySave>().SanctuaryDinos()) {
    const auto species = dino->Species();
    if (!species || !dino->IsReadyToCollect() || !dino->IsOwnedByMe()) continue;
    Engine::Instantiate(_creaturePreview, &*_grid).Init(*dino, *species);
  }
}

Engine::Routine PopupSanctuaryReturningCreatures::CollectAll() {
  _collectAllButton->SetInteractable(false);
  const auto answer = co_await Ask(SanctuaryCollectReturnedDinos_Request());
  if (HasSucceeded(answer)) co_return;
  _collectAllButton->SetInteractable(true);
  EventDelegate::TellFailure();
}

void PopupSanctuaryReturningCreatures::ClosePopup() {
  Popup::ClosePopup();
  EventDelegate::FireReloadRosterEvent();
}

}  // namespace Zal
