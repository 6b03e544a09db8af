#include "features/sanctuaries/popups/popup_sanctuary_returning_creatures.h"

#include "commands/framework/command_ids.h"
#include "core/util/localize.h"
#include "engine/interface/layout_group.h"
#include "events/collection_events.h"
#include "events/command_events.h"
#include "events/session_events.h"
#include "features/sanctuaries/records/sanctuary_object.h"
#include "session/player/player_save.h"

namespace Zal {

void PopupSanctuaryReturningCreatures::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_grid", _grid);
  fields("_collectAllButton", _collectAllButton);
  fields("_closeButton", _closeButton);
  fields("_creaturePreview", _creaturePreview);
}

void PopupSanctuaryReturningCreatures::ArrangeTemplate() {
  auto& grid = _grid->Add<Engine::GridLayoutGroup>();
  grid.CellSize = {CreatureCard::WIDTH, CreatureCard::HEIGHT};
  grid.Spacing = {16, 16};
  grid.Constraint = Engine::GridConstraint::FixedColumnCount;
  grid.ConstraintCount = 3;
  grid.ChildAlignment = Engine::TextAlignment::Centre;
}

void PopupSanctuaryReturningCreatures::OnEnabled() {
  Popup::OnEnabled();
  CloseOnClick(_closeButton);
  _title->SetText(Localize("IDS_SANCTUARY_RETURNED_TITLE"));
  SetLabel(_collectAllButton, Localize("IDS_SANCTUARY_COLLECT_ALL"));
  _listeners.Add(_collectAllButton->Clicked, this, &PopupSanctuaryReturningCreatures::OnCollectAllClicked);
  // An answer that was lost with the connection doesn't come any more.
  _listeners.Add(EventDelegate::UserReconnected, [this] { _collectAllButton->SetInteractable(true); });
}

void PopupSanctuaryReturningCreatures::OnFirstFrame() {
  for (const auto& dino : PlayerSave::Instance().Get<SanctuarySave>().SanctuaryDinos()) {
    const auto species = dino->Species();
    if (!species || !dino->IsReadyToCollect() || !dino->IsOwnedByMe()) continue;
    CreatureCard& card = Engine::Instantiate(_creaturePreview, &*_grid);
    card.ShowSpecies(*species, CardLook::Owned, species->GetCreatureSkinIcon(dino->SkinId));
    card.ShowLine(CreatureCard::Line::Level);
    card.LevelText->SetText("<sprite=3> " + std::to_string(dino->GetEndOfDurationDnaRewardAmount()));
  }
}

void PopupSanctuaryReturningCreatures::OnCollectAllClicked() {
  _collectAllButton->SetInteractable(false);
  EventDelegate::OnExecuteDefaultCommand(CommandIds::SANCTUARY_COLLECT_RETURNED_DINOS);
}

void PopupSanctuaryReturningCreatures::ClosePopup() {
  Popup::ClosePopup();
  EventDelegate::FireReloadRosterEvent();
}

}  // namespace Zal
