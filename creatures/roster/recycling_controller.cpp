#include "creatures/roster/recycling_controller.h"

#include <algorithm>

#include "analytics/hub/analytics_utilities.h"
#include "base/values/text.h"
#include "commands/framework/ask.h"
#include "commands/recycling/recycling_messages.h"
#include "core/params/callback.h"
#include "core/tween/animate.h"
#include "core/util/localize.h"
#include "creatures/cards/sorting_roster_controller.h"
#include "creatures/growth/up_sale.h"
#include "creatures/roster/recycling_info_controller.h"
#include "creatures/roster/refill_recycle_popup.h"
#include "creatures/stats/creature_sorter.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/resource_cost.h"
#include "engine/interface/label.h"
#include "events/collection_events.h"
#include "events/game_state_events.h"
#include "events/main_menu_scene.h"
#include "events/player_events.h"
#include "events/session_events.h"
#include "events/shell_events.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "ui/main_menu/unfinished_work.h"
#include "ui/popups/generic/popup_yes_no.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/badges/call_to_action_helper.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/movements.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Engine::Ptr;

namespace {

constexpr float MARGIN = 28, GAP = 16, ROW = 84;
constexpr Engine::Colour NORMAL_BAR = Engine::Hex(0x8CA0BD), RARE_BAR = Engine::Hex(0x4FA8F5),
                         PREVIEWED_BAR = Engine::Hex(0x9BE85A, 0.55f), EPIC_BAR = Engine::Hex(0xFFD04F),
                         LEGENDARY_BAR = Engine::Hex(0xE56BE8);

void AskWhetherSure(const std::string& title, const std::string& message, Callback<> whenSure) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupYesNo::PARAM_TXT_TITLE, Localize(title));
  parameters->addParam(PopupYesNo::PARAM_TXT_MSG1, Localize(message));
  parameters->addParam(PopupYesNo::PARAM_ACT_YES, std::move(whenSure));
  PopupManager::Instance().Show(PopupYesNo::POPUP_ID, parameters);
}

// That of what a full tank is mostly worth.
Engine::Colour ColourOf(const RecyclingTank& tank) {
  if (!tank.IsFull() || tank.IsEmpty()) return NORMAL_BAR;
  const auto points = tank.PointsByRarity();
  const std::string& rarity =
      std::ranges::max_element(points, {}, [](const auto& entry) { return entry.second; })->first;
  if (rarity == "Common") return RARE_BAR;
  return rarity == "Rare" || rarity == "Epic" ? EPIC_BAR : LEGENDARY_BAR;
}

Engine::Routine Glide(Engine::Ref<Engine::Image> bar, float share) {
  constexpr float TIME = 2;  // seconds
  const std::function<void(float)> show = [bar, from = bar->FillAmount(), share](float progress) {
    bar->SetFillAmount(std::lerp(from, share, progress));
  };
  co_await Animate(TIME, Easing::QuadEaseOut, show);
}

template <class Request>
Engine::Task<> AskOrTellFailure(Request request) {
  const auto answer = co_await Ask(std::move(request));
  if (!HasSucceeded(answer)) EventDelegate::TellFailure();
}

Engine::Task<> Recycle(Recycling_Request request) {
  CallToActionHelper::DispatchRecycling();  // until the server has answered
  co_await AskOrTellFailure(std::move(request));
  CallToActionHelper::RemoveRecycling();
}

}  // namespace

void RecyclingController::Describe(Engine::Fields& fields) {
  fields("_creatures", _creatures);
  fields("_previewedFill", _previewedFill);
  fields("_tankFill", _tankFill);
  fields("_tankFillText", _tankFillText);
  fields("_nbRecycleText", _nbRecycleText);
  fields("_catalysts", _catalysts);
  fields("_order", _order);
  fields("_timerText", _timerText);
  fields("_startButton", _recycleButton);
  fields("_buyButton", _extraRecycleButton);
  fields("_clearButton", _clearButton);
  fields("_infoButton", _infoButton);
  fields("_recycleTooltip", _recycleTooltip, Engine::LeftEmpty{});
}

void RecyclingController::ArrangeTemplate() {
  auto& ground = Owner().Add<Engine::Image>();
  ground.SetAlpha(0);
  ground.IsRaycastTarget = false;
  _creatures->MakeRoots(1);
  _creatures->UseCells<CreatureIconRosterController>();
  _creatures->Title(0).FontSize = 34;
  for (const auto& fill : {_previewedFill, _tankFill}) {
    fill->Type = Engine::ImageType::Filled;
    PlaceFromTop(*fill, MARGIN, 0, {760, ROW});
  }
  _previewedFill->Colour = PREVIEWED_BAR;
  PlaceFromTop(*_tankFillText, MARGIN, 0, {760, ROW});
  PlaceFromTop(*_clearButton, 804, 0, {248, ROW});
  PlaceFromTop(*_infoButton, MARGIN, ROW + GAP, {ROW, ROW});
  PlaceFromTop(*_nbRecycleText, MARGIN + ROW + GAP, ROW + GAP, {280, ROW});
  PlaceFromTop(*_timerText, 424, ROW + GAP, {220, ROW});
  PlaceFromTop(*_recycleButton, 660, ROW + GAP, {392, ROW});
  PlaceFromTop(*_extraRecycleButton, 660, ROW + GAP, {392, ROW});
  PlaceFromTop(*_catalysts, MARGIN, 2 * (ROW + GAP), {400, ROW});
  _order->Place(444, 2 * (ROW + GAP), 608);
  StyleLabel(*_catalysts, 28, Engine::TextAlignment::Left);
  StyleLabel(*_tankFillText, 34, Engine::TextAlignment::Centre);
  StyleLabel(*_nbRecycleText, 34, Engine::TextAlignment::Left);
  FillBelow(*_creatures, 3 * (ROW + GAP));
}

void RecyclingController::OnEnabled() {
  SetLabel(*_clearButton, Localize("IDS_RECYCLE_CLEAR"));
  const auto reload = [this] { Reload(); };
  _listeners.Add(_creatures->IndexVisibilityChanged, this, &RecyclingController::ShowCard);
  _listeners.Add(_recycleButton->Button->Clicked, this, &RecyclingController::OnRecycle);
  _listeners.Add(_extraRecycleButton->Button->Clicked, this, &RecyclingController::OnBuyExtraRecycle);
  const auto clear = [this] {
    ClearTank();
    AnalyticsUtilities::LogEvent(&TrackingConfiguration::ClearRecycling);
  };
  _listeners.Add(_clearButton->Clicked, [this, clear] {
    AskWhetherSure("IDS_RECOMBINATION_REMOVE_DNA_TITLE", "IDS_RECOMBINATION_REMOVE_DNA_DESC", {this, clear});
  });
  _listeners.Add(_infoButton->Clicked, [this] { OpenInfo(); });
  _listeners.Add(_recycleTooltip->Changed, [this](const Ptr<Creature>&) { OnTankChanged(); });
  _listeners.Add(_recycleTooltip->Previewed, this, &RecyclingController::ShowPreview);
  _listeners.Add(_timerText->Callback, this, &RecyclingController::BeginDay);
  _listeners.Add(EventDelegate::OpenRecycleTooltip,
                 [this](const std::string& creatureId, const auto&) { OpenTooltip(creatureId); });
  _listeners.Add(EventDelegate::RecyclingDone, this, &RecyclingController::OnRecyclingDone);
  _listeners.Add(EventDelegate::BuyExtraRecycling, reload);
  _listeners.Add(EventDelegate::RecyclingSaveRetrieved, [this] {
    _isOffline = false;
    Reload();
  });
  _listeners.Add(EventDelegate::UserDisconnected, [this] {
    _isOffline = true;
    ShowRecycles();
  });
  _listeners.Add(EventDelegate::UserReconnected, [] { Ask(GetRecyclingSave_Request()).Forget(); });
  _listeners.Add(EventDelegate::ReloadRosterEvent, reload);
  _listeners.Add(_order->Filters().Changed, reload);
  _listeners.Add(EventDelegate::SortingMethodChanged, [this](RosterSortingType type) {
    RosterGlobalState::Instance().Sorting = type;
    Reload();
  });
  _listeners.Add(EventDelegate::CurrenciesChanged, [this](const auto&) { ShowCatalysts(); });
  _open = OpenPanel(nullptr, [this] { GoBack(); });
  BeginDay();
  Reload();
  if (PlayerSave::Instance().Get<RecyclingSave>().HasSeenRecyclingPopup) return;
  OpenInfo();
  Ask(SetHasSeenRecyclingPopup_Request()).Forget();
}

void RecyclingController::OpenInfo() const {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(RecyclingInfoController::DNALIST, _tank.DnaByRarity());
  PopupManager::Instance().Show(RecyclingInfoController::POPUP_ID, parameters);
}

void RecyclingController::GoBack() {
  const auto leave = [] { EventDelegate::FireOpenMainMenu(MainMenuScene::Radar, ""); };
  if (!UnfinishedWork::AsksFirst(leave)) leave();
}

void RecyclingController::OnDisabled() {
  _open = {};
  _tank.Clear();
  _tankFill->SetFillAmount(0);
  _tankFill->Owner().LocalScale = {1, 1, 1};
  if (!std::exchange(_wasTankEmpty, true)) EventDelegate::FireRecyclingEmpty();
  if (_recycleTooltip) _recycleTooltip->Owner().SetActive(false);
}

// The server counts the recycles of the day.
void RecyclingController::BeginDay() {
  Ask(GetRecyclingSave_Request()).Forget();
  _timerText->NetTimer.SetEndTimestamp(NetworkTimer::GetNextMidnight());
  _timerText->StartTimer();
}

// --- The creatures

void RecyclingController::Reload() {
  _list.clear();
  bool hasAny = false;
  for (const Ptr<Creature>& creature : PlayerSave::Instance().OwnedCreatures()) {
    if (RecyclingTank::LevelNeeded(*creature)) _list.push_back(creature->Data);
    hasAny |= _tank.IsRecyclable(*creature);
  }
  std::erase_if(_list, [this](const auto& species) { return _order->Filters().IsFiltered(*species); });
  const RosterSortingType sorting = RosterGlobalState::Instance().Sorting;
  const bool isChosen = sorting != RosterSortingType::Default && sorting != RosterSortingType::None;
  CreatureSorter::Sort(_list, isChosen ? SortingRosterController::KeysFor(sorting) : CreatureSorter::BY_DNA);
  // Those that are too young are dimmed, and say so.
  std::ranges::stable_partition(_list, [this](const auto& species) {
    return _tank.IsRecyclable(*PlayerSave::Instance().GetOwnedCreature(*species));
  });
  _order->Show(sorting);
  RosterGlobalState::Instance().IsFilteringByClass = _order->Filters().IsFilteringByClass();
  _creatures->SetTitle(0, Localize(!hasAny         ? "IDS_RECYCLE_NO_CREATURE"
                                   : _list.empty() ? "IDS_ROSTER_NO_MATCH"
                                                   : "IDS_RECYCLE_CHOOSE"));
  _creatures->SetCount(0, static_cast<int32_t>(_list.size()));
  _creatures->UpdateVisibility(true);
  ShowTank();
  ShowRecycles();
  ShowCatalysts();
}

void RecyclingController::ShowCard(int32_t /*section*/, int32_t index, VirtualElementView& element) {
  if (!element.IsVisible) return;
  CreatureIconRosterController& card = *element.Cell().Get<CreatureIconRosterController>();
  card.Initialize(_list.at(static_cast<size_t>(index)));
  card.SetRecycle();
  const Ptr<Creature> creature = card.GetCreature();
  card.SetRecycleVisibility(_tank.RecyclesLeft(*creature) > 0);
  card.TempUpdateExpBar(creature->Dna - _tank.DnaOf(*creature));
}

void RecyclingController::OpenTooltip(const std::string& creatureId) {
  const Ptr<Creature> creature = PlayerSave::Instance().GetOwnedCreature(creatureId);
  if (!creature) return;
  if (_tank.IsRecyclable(*creature)) return _recycleTooltip->Open(_tank, creature);
  ToasterNotificationCenter::Instance().PostLocalizedText(
      Localize("IDS_RECYCLE_TOO_YOUNG", {RecyclingTank::LevelNeeded(*creature).value_or(0)}));
}

// --- The tank

void RecyclingController::OnTankChanged() {
  if (std::exchange(_wasTankEmpty, _tank.IsEmpty()) != _tank.IsEmpty()) {
    if (_tank.IsEmpty()) {
      EventDelegate::FireRecyclingEmpty();
    } else {
      EventDelegate::FireRecyclingNotEmpty();
    }
  }
  _creatures->UpdateVisibility(true);
  ShowTank();
  ShowRecycles();
}

void RecyclingController::ClearTank() {
  _tank.Clear();
  OnTankChanged();
}

void RecyclingController::ShowTank() {
  _filling.Stop();
  _filling = Start(Glide(_tankFill, ShareWith(0)));
  _previewing.Stop();
  _previewedFill->SetFillAmount(ShareWith(0));
  _tankFill->Colour = ColourOf(_tank);
  _tankFillText->SetText(Orvex::Format("{0}/{1}", _tank.Points(), std::max<int64_t>(_tank.Capacity(), 1)));
  _clearButton->SetInteractable(!_tank.IsEmpty());
}

void RecyclingController::ShowPreview(int64_t addedPoints) {
  _previewing.Stop();
  _previewing = Start(Glide(_previewedFill, ShareWith(addedPoints)));
}

float RecyclingController::ShareWith(int64_t addedPoints) const {
  return float(_tank.Points() + addedPoints) / float(std::max<int64_t>(_tank.Capacity(), 1));
}

void RecyclingController::ShowRecycles() {
  const auto rules = GetConfiguration<RecyclingData>();
  if (!rules) return;
  const RecyclingSave& save = PlayerSave::Instance().Get<RecyclingSave>();
  const int64_t left = save.CurrentNbExtraRecycling + rules->NbDifferentRecycle - save.NbRecycling;
  const bool canBuyMore = !_isOffline && left < 1 && save.NbExtraBought < rules->NbExtraDifferentRecycle;
  _nbRecycleText->SetText(Localize("IDS_RECYCLES_LEFT", {left, rules->NbDifferentRecycle}));
  _recycleButton->Action = Localize("IDS_RECYCLE_START");
  _extraRecycleButton->Action = Localize("IDS_RECYCLE_MORE");
  _recycleButton->SetCost(rules->RecycleCost);
  _extraRecycleButton->SetCost(rules->ExtraRecycleCost);
  _recycleButton->Owner().SetActive(!canBuyMore);
  _extraRecycleButton->Owner().SetActive(canBuyMore);
  _recycleButton->Button->SetInteractable(!_isOffline && left >= 1 && _tank.IsFull());
}

void RecyclingController::ShowCatalysts() { _catalysts->SetText(TextOfCatalysts()); }

// --- Recycling

void RecyclingController::OnRecycle() {
  if (_recycling.IsRunning()) return;
  if (!UpSale::CanPayOrOffer({GetConfiguration<RecyclingData>()->RecycleCost},
                             {TrackingContextType::Recycling, TrackingSubContextType::Exchange}))
    return;
  const auto recycle = [this] {
    if (!_tank.IsFull()) return;
    Recycling_Request request;
    request.DnaInTank = _tank.Dna();
    const Engine::Task<> recycling = Recycle(std::move(request));
    recycling.Forget();
    _recycling = Start(MoveTank(recycling));
  };
  AskWhetherSure("IDS_RECOMBINATION_CONFIRMATION_TITLE", "IDS_RECOMBINATION_CONFIRMATION_DESC",
                 {this, recycle});
}

Engine::Routine RecyclingController::MoveTank(Engine::Task<> recycling) {
  do {
    co_await Pulse(_tankFill->Owner(), 0.4f, 0.05f);
  } while (!recycling.IsDone());
}

void RecyclingController::OnBuyExtraRecycle() {
  const auto rules = GetConfiguration<RecyclingData>();
  if (!UpSale::CanPayOrOffer({rules->ExtraRecycleCost},
                             {TrackingContextType::Recycling, TrackingSubContextType::HardcashUpsell}))
    return;
  const int64_t left =
      rules->NbExtraDifferentRecycle - PlayerSave::Instance().Get<RecyclingSave>().NbExtraBought;
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(RefillRecyclePopup::PRICE, rules->ExtraRecycleCost->GetCostString());
  parameters->addParam(RefillRecyclePopup::TIMES_LEFT, std::to_string(left));
  parameters->addParam(RefillRecyclePopup::CALLBACK,
                       [] { AskOrTellFailure(BuyExtraRecycling_Request()).Forget(); });
  PopupManager::Instance().Show(RefillRecyclePopup::POPUP_ID, parameters);
}

void RecyclingController::OnRecyclingDone() {
  ClearTank();
  Reload();
}

}  // namespace Zal
