#include "map/expedition/popup_expedition_drone_overview.h"

#include <algorithm>

#include "commands/framework/ask.h"
#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/events/expedition_drone_event.h"
#include "data/records/map/expedition_drone_config.h"
#include "engine/interface/layout_group.h"
#include "events/drone_events.h"
#include "events/mission_events.h"
#include "events/shell_events.h"
#include "features/incubators/popup_incubator.h"
#include "features/live_events/live_events.h"
#include "map/expedition/expedition_drone_manager.h"
#include "map/expedition/expedition_parameters.h"
#include "map/expedition/expedition_popups.h"
#include "map/habitats/bucket_manager.h"
#include "map/habitats/continental_creatures_manager.h"
#include "session/player/player_save.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Engine::New;
using Engine::Ptr;
using Keys = ExpeditionDroneInputCommandParameters;
using Manager = ExpeditionDroneManager;

namespace {

constexpr float MARGIN = 44, GAP = 16;
constexpr size_t COLUMNS = 4;

bool IsMetHere(const CreatureStaticData& species) {
  const Continent continent = ContinentalCreaturesManager::Instance().GetPlayerContinent();
  return BucketManager::Instance().GetCreatureMostActivePeriodInExpeditionDrone(species, continent) !=
         TimePeriodInGeo::Undefined;
}

}  // namespace

void PopupExpeditionDroneOverview::Describe(Engine::Fields& fields) {
  fields("_slotRow", _slotRow);
  fields("_eventBanner", _eventBanner);
  fields("_eventTimer", _eventTimer);
  fields("_bonusInfoButton", _bonusInfoButton);
  fields("_picker", _picker);
  fields("_slotTemplate", _slotTemplate);
}

void PopupExpeditionDroneOverview::ArrangeTemplate() {
  auto& grid = Engine::GridLayoutGroup::AddTo(*_slotRow, {CreatureCard::WIDTH, CreatureCard::HEIGHT},
                                              {GAP, GAP}, COLUMNS);
  _picker->MakeSections(1);
  auto& ground = Owner().Add<Engine::Image>();
  ground.SetAlpha(0);
  ground.IsRaycastTarget = false;
  PlaceFromTop(grid, MARGIN, 0, {992, CreatureCard::HEIGHT});
  FillBelow(*_picker, CreatureCard::HEIGHT + 2 * GAP);
  StyleLabel(*_eventBanner, 36, Engine::TextAlignment::Left);
  _eventBanner->Colour = Engine::Hex(0xFFC94D);
}

void PopupExpeditionDroneOverview::OnEnabled() {
  using Self = PopupExpeditionDroneOverview;
  _listeners.Add(_picker->Picked, this, &Self::OnCreaturePicked);
  _listeners.Add(EventDelegate::ExpeditionDroneSentEvent, this, &Self::OnExpeditionDroneSent);
  _listeners.Add(EventDelegate::ExpeditionDroneCollectedEvent, this, &Self::OnExpeditionDroneCollected);
  _listeners.Add(EventDelegate::ExpeditionDroneSaveRetrievedEvent, [this](const auto&) { Refresh(); });
  _listeners.Add(EventDelegate::RequestCollectExpeditionDroneEvent, this, &Self::OnRequestCollectDrone);
  _listeners.Add(EventDelegate::SetExpeditionDroneReadyToCollectEvent, this,
                 &Self::SetExpeditionDroneReadyToCollect);
  _listeners.Add(EventDelegate::ExpeditionDroneSlotSelectedEvent, this, &Self::SelectExpeditionDroneSlot);
  _listeners.Add(EventDelegate::PurchaseExpeditionDroneSlot,
                 [this](const auto&) { SelectNextAvailableSlot(); });
  _listeners.Add(EventDelegate::OnBattlePassSaveUpdatedEvent, [this](const auto&) {
    const bool isChosen = _selectedIndex >= 0 && _slots[static_cast<size_t>(_selectedIndex)]->IsFree();
    if (!isChosen) SelectNextAvailableSlot();
  });
  LiveEvents<ExpeditionDroneEvent>::Follow(_listeners, [this] { ShowEvent(); });
  _listeners.Add(_bonusInfoButton->Clicked, [] {
    if (const auto event = LiveEvents<ExpeditionDroneEvent>::Current())
      PopupIncubator::OpenPreview(event->BonusReward.GetNoWarning(), RunningGame::Current().PlayerLevel());
  });
  if (!_slots.empty()) Refresh();
}

// --- What is shown

void PopupExpeditionDroneOverview::OnFirstFrame() {
  MakeSlots();
  Refresh();
}

void PopupExpeditionDroneOverview::MakeSlots() {
  const auto rules = GetConfiguration<ExpeditionDroneConfig>();
  if (!rules) return;
  for (const auto& data : rules->ExpeditionDroneSlots) {
    ExpeditionDroneSlot& slot = Engine::Instantiate(_slotTemplate, _slotRow.Get());
    slot.SetPlace(static_cast<int32_t>(_slots.size()), data->IsBattlePassSlot);
    _slots.push_back(slot);
  }
  const size_t rows = std::max<size_t>((_slots.size() + COLUMNS - 1) / COLUMNS, 1);
  Engine::RectOf(*_slotRow).SetHeight(static_cast<float>(rows) * (CreatureCard::HEIGHT + GAP) - GAP);
}

void PopupExpeditionDroneOverview::ShowEvent() {
  constexpr float HEIGHT = 64, TIME_WIDTH = 260, WIDTH = 992;
  const auto event = LiveEvents<ExpeditionDroneEvent>::Current();
  const bool isShown = event && event->BonusRewardWinningRate > 0 && !Manager::IsTraining();
  const float top = Engine::RectOf(*_slotRow).Height() + GAP;
  _eventBanner->Owner().SetActive(isShown);
  _eventTimer->CountDownTo(isShown ? event : nullptr);
  _bonusInfoButton->Owner().SetActive(isShown && event->BonusReward.GetNoWarning());
  if (isShown) {
    _eventBanner->SetText(
        Localize("IDS_ED_EVENT_BONUS_CHANCE", {static_cast<int32_t>(event->BonusRewardWinningRate)}));
    PlaceFromTop(*_bonusInfoButton, MARGIN, top, {HEIGHT, HEIGHT});
    PlaceFromTop(*_eventBanner, MARGIN + HEIGHT + GAP, top, {WIDTH - TIME_WIDTH - HEIGHT - 2 * GAP, HEIGHT});
    PlaceFromTop(*_eventTimer, MARGIN + WIDTH - TIME_WIDTH, top, {TIME_WIDTH, HEIGHT});
  }
  FillBelow(*_picker, top + GAP + (isShown ? HEIGHT + GAP : 0));
}

void PopupExpeditionDroneOverview::Refresh() {
  AssignExpeditionDroneRecords();
  SelectNextAvailableSlot();
  ShowEvent();
  ShowCreatures();
}

// Records don't say their slots: each kind of slot has its drones in the save's order.
void PopupExpeditionDroneOverview::AssignExpeditionDroneRecords() {
  auto normal = Manager::Save().GetInProgressAndCollectableDronesNormalSlot();
  auto battlePass = Manager::Save().GetInProgressAndCollectableDronesBattlePassSlot();
  size_t nextNormal = 0, nextBattlePass = 0;
  for (const auto& slot : _slots) {
    const auto& drones = slot->IsBattlePassSlot ? battlePass : normal;
    size_t& next = slot->IsBattlePassSlot ? nextBattlePass : nextNormal;
    // A drone never hides that a slot is yet to be bought.
    const bool canHold = slot->IsBattlePassSlot || slot->IsSlotUnlocked();
    slot->SetDrone(canHold && next < drones.size() ? drones[next++] : nullptr);
  }
}

// The creatures that drones can meet, and after which none is out. The training is about one of them.
void PopupExpeditionDroneOverview::ShowCreatures() {
  const auto rules = GetConfiguration<ExpeditionDroneConfig>();
  const bool isTraining = Manager::IsTraining();
  CreaturePicker::Creatures creatures;
  for (const Ptr<Creature>& creature : PlayerSave::Instance().OwnedCreatures()) {
    const std::string& species = creature->CreatureDataId;
    const bool isOut = Manager::CalculateDroneReturnLeftTimeInSec(species) != Manager::NO_DRONE;
    const bool isMeant = !isTraining || species == rules->TrainingCreature.Guid;
    if (!isOut && isMeant && IsMetHere(*creature->Data)) creatures.push_back(creature);
  }
  _picker->Show({{.Title = Localize("IDS_ED_CHOOSE_CREATURE"), .Creatures = std::move(creatures)}});
}

// --- Slots

void PopupExpeditionDroneOverview::SelectExpeditionDroneSlot(int32_t slotIndex) {
  const bool exists = slotIndex >= 0 && slotIndex < std::ssize(_slots);
  if (!exists || !_slots[static_cast<size_t>(slotIndex)]->IsFree()) return;
  _selectedIndex = slotIndex;
  for (const auto& slot : _slots) slot->SetSelected(slot->SlotIndex == slotIndex);
}

void PopupExpeditionDroneOverview::SelectNextAvailableSlot() {
  const auto next = std::ranges::find_if(_slots, [](const auto& slot) { return slot->IsFree(); });
  _selectedIndex = next == _slots.end() ? -1 : (*next)->SlotIndex;
  for (const auto& slot : _slots) slot->SetSelected(slot->SlotIndex == _selectedIndex);
}

// --- Sending

void PopupExpeditionDroneOverview::OnCreaturePicked(const Ptr<Creature>& creature) {
  if (_selectedIndex < 0 || !Manager::Instance().HasAvailableSlot()) {
    return ToasterNotificationCenter::Instance().Post("IDS_ED_NO_SLOT");
  }
  const auto parameters = New<Parameters>();
  parameters->addParam(Keys::CREATURE_ID, creature->CreatureDataId);
  parameters->addParam(Keys::IS_BATTLE_PASS_SLOT,
                       _slots[static_cast<size_t>(_selectedIndex)]->IsBattlePassSlot);
  parameters->addParam(Keys::SLOT_INDEX, _selectedIndex);
  PopupSendExpeditionDrone::OpenPopup(parameters);
}

void PopupExpeditionDroneOverview::OnExpeditionDroneSent(const Ptr<SendExpeditionDrone_Response>& response) {
  if (HasSucceeded(response)) {
    Refresh();
    return OnDroneSent.Raise();
  }
  const bool isPassOver = response && response->Result == CommandResults::BATTLE_PASS_OVER;
  ToasterNotificationCenter::Instance().Post(
      isPassOver ? "IDS_ED_PASS_SEND_EDGECASE" : "IDS_GENERIC_FAIL_ERROR", ToasterLevel::Error);
}

// --- Collecting

void PopupExpeditionDroneOverview::OnRequestCollectDrone(const CollectExpeditionDrone_Request& request) {
  Manager::Instance().BlockUntilAnswered();
  Ask(request).Forget();
}

void PopupExpeditionDroneOverview::OnExpeditionDroneCollected(
    const Ptr<CollectExpeditionDrone_Response>& response) {
  Refresh();
  if (HasSucceeded(response)) return;
  // The server knows of the drone what this screen doesn't.
  EventDelegate::TellFailure();
  Ask(GetExpeditionDroneSave_Request()).Forget();
}

void PopupExpeditionDroneOverview::SetExpeditionDroneReadyToCollect(const Ptr<Parameters>& parameters) {
  const auto species = parameters ? parameters->getParam(Keys::CREATURE_ID) : "";
  const auto drone = Manager::Save().GetOngoingDroneForCreature(species);
  if (!drone) return;
  drone->SetOpenReady();
  OnDroneReturn.Raise();
}

}  // namespace Zal
