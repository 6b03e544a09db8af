#include "creatures/sheet/character_sheet_dna_bar.h"

#include "base/values/text.h"
#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "creatures/cards/dna_slider.h"
#include "creatures/cost_reduction/creature_cost_reduction_manager.h"
#include "creatures/sheet/model/character_sheet_model.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/resource_kinds.h"
#include "engine/rendering/sprite.h"
#include "events/collection_events.h"
#include "events/creature_sheet_events.h"
#include "events/creature_upgrade_events.h"
#include "events/creature_upgrade_parameters.h"
#include "events/reward_events.h"
#include "ui/widgets/movements.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr float HEIGHT = 96, BAR_WIDTH = 700;

}  // namespace

void CharacterSheetDnaBar::Describe(Engine::Fields& fields) {
  fields("_progressBar", _progressBar);
  fields("_levelPlate", _levelPlate);
  fields("_lvl", _lvl);
  fields("_discount", _discount);
}

void CharacterSheetDnaBar::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().PreferredHeight = HEIGHT;
  Owner().Add<Engine::Image>().SetAlpha(0);
  Engine::SceneObject& bar = GatherParts(*_progressBar);
  PutPart(_progressBar->Owner(), {30, 0}, {BAR_WIDTH, 56});
  PutPart(bar, {0, 0}, {BAR_WIDTH, 56});
  for (Engine::SceneObject* part : bar.Children()) PutPart(*part, {0, 0}, {BAR_WIDTH, 56});
  PutPart(_levelPlate->Owner(), {-BAR_WIDTH / 2 + 10, 0}, {100, 100});
  PutPart(_lvl->Owner(), {-BAR_WIDTH / 2 + 10, 0}, {92, 60});
  PutPart(_discount->Owner(), {BAR_WIDTH / 2 + 84, 0}, {110, HEIGHT});
  _discount->FontSize = 32;
  _discount->Colour = Engine::Hex(0xFFD45C);
  _levelPlate->Sprite = Engine::New<Engine::Sprite>("hexagon");
  _lvl->FontSize = 44;
  _lvl->IsBold = true;
  _lvl->Alignment = Engine::TextAlignment::Centre;
}

void CharacterSheetDnaBar::OnEnabled() {
  _listeners.Add(EventDelegate::StartLerpDown, this, &CharacterSheetDnaBar::GoDown);
  _listeners.Add(EventDelegate::StartLerpUp, this, &CharacterSheetDnaBar::GoUp);
  _listeners.Add(EventDelegate::PopupStatDistributionClosed, this, &CharacterSheetDnaBar::Refresh);
  _listeners.Add(EventDelegate::PrestigeLevelPurchased, [this](const auto&...) { Refresh(); });
  // A discount may end while the sheet is open.
  if (CreatureCostReductionManager::IsValid()) {
    _listeners.Add(CreatureCostReductionManager::Instance().OnCreatureCostReductionUpdate,
                   [this](const auto&) {
                     if (!_isPaying) Refresh();
                   });
  }
}

void CharacterSheetDnaBar::Refresh() {
  const CharacterSheetModel& sheet = CharacterSheetModel::Instance();
  const Ptr<Creature> creature = sheet.FindCreature();
  if (!creature) return;
  _progressBar->MaxVisual = creature->Data->DnaResource()->GetVisualMax();
  _progressBar->Show(static_cast<int32_t>(creature->Dna),
                     static_cast<int32_t>(creature->GetCurrentNextMaxDnaAmount()), creature->IsMaxLevel());
  const int32_t discount = RunningGame::Current().EvolveDnaDiscount(*creature->Data);
  const bool isReduced = discount > 0 && sheet.IsCreatureOwned && !creature->IsMaxLevel();
  const LabEvolutionTable* const next =
      isReduced ? creature->Data->Rarity()->GetEvoTable(creature->Level + 1) : nullptr;
  _discount->SetText(next ? Localize("IDS_PRICE_REDUCTION", {discount}) +
                                Orvex::Format("\n<size=28>({0})</size>", TextOfNumber(next->DnaNeeded))
                          : "");
  ShowLevel();
}

void CharacterSheetDnaBar::ShowLevel() {
  const CharacterSheetModel& sheet = CharacterSheetModel::Instance();
  const Ptr<Creature> creature = sheet.FindCreature();
  if (creature) _lvl->SetText(sheet.IsCreatureOwned ? std::to_string(creature->Level) : DnaSlider::LOCK);
}

void CharacterSheetDnaBar::GoDown(const Ptr<Parameters>& parameters) {
  const auto whenDone = parameters->getParam(DnaBarParameters::WHEN_DONE);
  _isPaying = true;
  const Ptr<Creature> creature = CharacterSheetModel::Instance().FindCreature();
  const auto showNewLevel = [this, whenDone] {
    ShowLevel();
    Start(Pulse(_levelPlate->Owner(), 0.5f, 0.35f));
    if (whenDone) whenDone();
  };
  _progressBar->GoDown(parameters->getParam(DnaBarParameters::START), showNewLevel,
                       creature ? static_cast<int32_t>(creature->Dna) : 0);
}

void CharacterSheetDnaBar::GoUp(const Ptr<Parameters>& parameters) {
  const auto whenDone = parameters->getParam(DnaBarParameters::WHEN_DONE);
  const Ptr<Creature> creature = CharacterSheetModel::Instance().FindCreature();
  _progressBar->GoUp({.Current = parameters->getParam(DnaBarParameters::START),
                      .Max = parameters->getParam(DnaBarParameters::MAX),
                      .IsMaxLevel = creature && creature->IsMaxLevel(),
                      .FinalValue = parameters->getParam(DnaBarParameters::END),
                      .WasThere = _isPaying,
                      .WhenDone = [this, whenDone] {
                        _isPaying = false;
                        Refresh();
                        if (whenDone) whenDone();
                      }});
}

}  // namespace Zal
