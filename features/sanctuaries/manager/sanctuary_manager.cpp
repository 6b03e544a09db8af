#include "features/sanctuaries/manager/sanctuary_manager.h"

#include <algorithm>

#include "commands/framework/ask.h"
#include "commands/sanctuaries/care_messages.h"
#include "commands/sanctuaries/save_messages.h"
#include "commands/sanctuaries/storage_messages.h"
#include "core/util/localize.h"
#include "creatures/stats/creature_sorter.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/features/unlockable_data.h"
#include "data/records/map/radar_setting.h"
#include "events/session_events.h"
#include "events/shell_events.h"
#include "features/unlocks/unlock_manager.h"
#include "map/geo/geoloc_utils.h"
#include "map/world/radar_manager.h"
#include "session/player/player_save.h"
#include "session/states/current_state.h"
#include "session/states/game_state_controller.h"
#include "session/time/network_timer.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/widgets/badges/call_to_action_helper.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Engine::New;

namespace {

constexpr float GEO_STORAGE_REFRESH_RATE = 20;  // seconds

const AuthoredData& Data() { return DataManager::Instance().Data; }
const SanctuaryCreatureNeeds& Needs() { return PlayerSave::Instance().PlayerStatus->ProvidedCaringNeeds; }
const SanctuarySave& Save() { return PlayerSave::Instance().Get<SanctuarySave>(); }

SanctuaryPlace PlaceOf(const SanctuaryObject& sanctuary) {
  return {sanctuary.SanctuaryLat, sanctuary.SanctuaryLng, sanctuary.PointId()};
}

}  // namespace

void SanctuaryManager::OnInitialize() {
  _listeners.Add(EventDelegate::UserReconnected, [this] {
    // What was asked over the old connection isn't answered any more.
    GiveUpStorage();
    RefreshSanctuarySave();
  });
}

// --- The server

void SanctuaryManager::SetRequestingStorage(bool isRequesting, std::function<void(bool)> whoWaits) {
  _isRequestingStorage = isRequesting;
  _whoWaits = std::move(whoWaits);
  _geoStorageRefreshTime = 0;
  _storagePush.End();
  if (isRequesting) _storagePush.Begin([this] { GiveUpStorage(); });
}

void SanctuaryManager::GiveUpStorage() {
  const auto whoWaits = std::exchange(_whoWaits, nullptr);
  SetRequestingStorage(false);
  if (whoWaits) whoWaits(false);
}

void SanctuaryManager::RequestSanctuary(const Ptr<SanctuaryObject>& sanctuary,
                                        std::function<void(bool)> callback) {
  // Who only looks around can wait; the player is on his way to this one.
  if (_isRequestingStorage && !callback) return;
  SetRequestingStorage(true, callback);
  SanctuaryRequestStorage_Request request;
  request.Place = PlaceOf(*sanctuary);
  const auto asked = Ask(std::move(request));
  asked.WhenDone([this, asked, callback] {
    const auto answer = asked.Result();
    // Nothing is pushed after a refusal: the next request may go out.
    if (!HasSucceeded(answer)) SetRequestingStorage(false);
    if (!callback) return;  // the player only looks around
    if (answer && !HasSucceeded(answer)) EventDelegate::TellFailure();
    callback(HasSucceeded(answer));
  });
}

void SanctuaryManager::RequestSanctuary(const std::string& latitude, const std::string& longitude,
                                        std::function<void(bool)> callback) {
  RequestSanctuary(New<SanctuaryObject>(latitude, longitude), std::move(callback));
}

void SanctuaryManager::RequestSanctuaries(const std::string& concateStorageIds) {
  SanctuaryRequestBatchStorage_Request request;
  request.StorageIds = concateStorageIds;
  Ask(std::move(request)).Forget();
}

void SanctuaryManager::AddDinoToEnclosure(const Ptr<Creature>& creature, int32_t enclosureIndex) {
  if (_isRequestingStorage || !SanctuaryInVisit || !creature) return;
  SanctuaryAddDino_Request request;
  request.Place = PlaceOf(*SanctuaryInVisit);
  request.CreatureId = creature->CreatureDataId;
  request.CreatureLevel = creature->Level;
  request.EnclosureIndex = enclosureIndex;
  request.IsLocalAcces = SanctuaryInVisit->IsLocalAcces;
  Ask(std::move(request)).Forget();
}

void SanctuaryManager::GiveCare(const SanctuaryDinoObject& dino, int32_t caringResourceType, int64_t amount) {
  if (!SanctuaryInVisit) return;
  SetRequestingStorage(true);
  TakeCareCreature_Request request;
  request.Lat = SanctuaryInVisit->SanctuaryLat;
  request.Lng = SanctuaryInVisit->SanctuaryLng;
  request.PointId = SanctuaryInVisit->PointId();
  request.OwnerAccountId = dino.CreatureOwnerId;
  request.CreatureGuid = dino.CreatureId;
  request.CaringResourceId = caringResourceType;
  request.Amount = amount;
  request.IsLocalAcces = SanctuaryInVisit->IsLocalAcces;
  Ask(std::move(request)).Forget();
}

void SanctuaryManager::UpdateSanctuaryInVisit(float deltaTime) {
  if (_isRequestingStorage || !SanctuaryInVisit) return;
  _geoStorageRefreshTime += deltaTime;
  if (_geoStorageRefreshTime > GEO_STORAGE_REFRESH_RATE) RequestSanctuary(SanctuaryInVisit);
}

void SanctuaryManager::RefreshSanctuarySave() { Ask(GetSanctuarySave_Request()).Forget(); }

// --- Going there

std::string SanctuaryManager::LockedText() {
  const auto unlocking = Data().UnlockableConfig.Get();
  return Localize("IDS_SANCTUARIES_LOCKED_DESC",
                  {unlocking ? unlocking->GetUnlockableRequiredLevel(Unlockable::Sanctuaries) : 0});
}

bool SanctuaryManager::CheckIfSantuariesUnlocked(bool showWarning) {
  const bool isUnlocked = UnlockManager::Instance().IsUnlocked(Unlockable::Sanctuaries);
  if (!isUnlocked && showWarning) ToasterNotificationCenter::Instance().PostLocalizedText(LockedText());
  return isUnlocked;
}

void SanctuaryManager::EnterSanctuary(const Ptr<SanctuaryObject>& sanctuary, SanctuaryAccessType accesType) {
  const auto range = Data().RadarSettings.Get();
  const float reach = !range ? 0
                      : RunningGame::Current().HasActiveSubscription()
                          ? range->MapObjectVipLongRangeMaxDistance
                          : range->MapObjectLongRangeMaxDistance;
  sanctuary->AccesType = accesType;
  sanctuary->IsLocalAcces = RadarManager::IsValid() &&
                            GeolocUtils::DistanceInMeter(RadarManager::Instance().GetCurrentPlayerLatLng(),
                                                         sanctuary->Where()) <= reach;
  if (LoadingScreenManager::IsValid())
    LoadingScreenManager::Instance().ShowLoadingScreen(GameState::Sanctuary);
  const Ptr<Parameters> parameters = GameStateController::ThroughIntersection();
  parameters->addParam(SanctuaryParameters::SANCTUARY, sanctuary);
  GameStateController::Instance().ChangeState(GameState::Sanctuary, parameters);
}

void SanctuaryManager::ExistSanctuary() {
  // The player may tap again, or the sanctuary close, before the scene is gone.
  if (!IsAt(GameState::Sanctuary)) return;
  AlreadyReturnedFromSanctuary = false;
  PopupManager::Instance().Close("PopupSanctuarySelectDinoToAdd");  // the choice for it
  Navigation_Persistent_Datas::Instance().EndOfSanctuaryState =
      SanctuaryInVisit ? SanctuaryInVisit->AccesType : SanctuaryAccessType::None;
  if (LoadingScreenManager::IsValid())
    LoadingScreenManager::Instance().ShowLoadingScreen(GameState::Sanctuary);
  GameStateController::GoToRadar(true, GameStateController::RadarType::Default).Forget();
}

// --- What it holds

int32_t SanctuaryManager::GetSanctuaryLevel(const Ptr<SanctuaryObject>& sanctuary) {
  return CaringRules::LevelOf(sanctuary ? &*sanctuary : nullptr);
}

int32_t SanctuaryManager::GetSlotUnlockLevel(int32_t enclosureIndex, int32_t slotIndex) {
  const auto settings = Data().SanctuaryConfig.Get();
  const SanctuarySlotConfig* const slot = settings ? settings->FindSlot(enclosureIndex, slotIndex) : nullptr;
  return slot ? slot->LevelUnlock : -1;
}

bool SanctuaryManager::IsEnclosureSlotUnlocked(const Ptr<SanctuaryObject>& sanctuary, int32_t enclosureIndex,
                                               int32_t slotIndex) {
  const int32_t needed = GetSlotUnlockLevel(enclosureIndex, slotIndex);
  return needed >= 0 && GetSanctuaryLevel(sanctuary) >= needed;
}

int32_t SanctuaryManager::GetSanctuaryEnclosureTotalSlotsCount(int32_t enclosureIndex) {
  const auto settings = Data().SanctuaryConfig.Get();
  return settings ? settings->GetEnclosureDinoCapacity(enclosureIndex) : 0;
}

int32_t SanctuaryManager::GetSanctuaryEnclosureUnlockedSlotsCount(const Ptr<SanctuaryObject>& sanctuary,
                                                                  int32_t enclosureIndex) {
  int32_t unlocked = 0;
  for (int32_t slot = 0; slot < GetSanctuaryEnclosureTotalSlotsCount(enclosureIndex); slot++)
    unlocked += IsEnclosureSlotUnlocked(sanctuary, enclosureIndex, slot);
  return unlocked;
}

int32_t SanctuaryManager::GetSanctuaryUnlockedSlotsCount(const Ptr<SanctuaryObject>& sanctuary) {
  const auto settings = Data().SanctuaryConfig.Get();
  int32_t unlocked = 0;
  for (int32_t i = 0; settings && i < settings->GetEnclosuresCount(); i++)
    unlocked += GetSanctuaryEnclosureUnlockedSlotsCount(sanctuary, i);
  return unlocked;
}

int32_t SanctuaryManager::GetSanctuaryDinoCount(const Ptr<SanctuaryObject>& sanctuary) {
  return sanctuary ? static_cast<int32_t>(sanctuary->GetDinoList().size()) : 0;
}

SanctuaryManager::Dinos SanctuaryManager::GetFlatAndSortedDescendingDinosList(
    const Ptr<SanctuaryObject>& sanctuary) {
  Dinos dinos = sanctuary ? sanctuary->GetDinoList() : Dinos();
  std::ranges::stable_sort(dinos, std::greater(), [](const auto& dino) { return dino->CreatureMetaScore; });
  return dinos;
}

SanctuaryManager::Dinos SanctuaryManager::SortTopDinosByBookmark(Dinos dinoList) {
  std::ranges::stable_sort(dinoList, std::greater(), [](const auto& dino) { return dino->CreatureLevel; });
  static constexpr CreatureSorter::Key BY_BOOKMARK[] = {CreatureSorter::Bookmark};
  std::ranges::stable_sort(dinoList, [](const auto& a, const auto& b) {
    const auto speciesA = a->Species(), speciesB = b->Species();
    return speciesA && speciesB && CreatureSorter::Compare(*speciesA, *speciesB, BY_BOOKMARK) < 0;
  });
  return dinoList;
}

// --- The player's creatures

bool SanctuaryManager::IsCreatureInSanctuary(const std::string& species) {
  return bool(Save().Find(species));
}

Ptr<SanctuaryDinoObject> SanctuaryManager::GetSanctuaryCreatureFromOwnedCreature(const Creature& creature) {
  return Save().Find(creature.CreatureDataId);
}

Ptr<Creature> SanctuaryManager::GetOwnedCreatureFromSanctuaryCreature(const SanctuaryDinoObject& dino) {
  return PlayerSave::Instance().GetOwnedCreature(dino.CreatureId);
}

int32_t SanctuaryManager::GetPlayerCreaturesInSanctuaryCount() {
  return static_cast<int32_t>(Save().SanctuaryDinos().size());
}

void SanctuaryManager::CheckAndNotifyForReleasedCreature() {
  for (const auto& dino : Save().SanctuaryDinos()) {
    if (dino->IsReleased() && dino->IsOwnedByMe())
      CallToActionHelper::DispatchReturningSanctuaryCreature(dino->CreatureId);
  }
}

int64_t SanctuaryManager::ComputeCaringDNAReward(const Ptr<SanctuaryObject>& sanctuary,
                                                 const Ptr<SanctuaryDinoObject>& dino,
                                                 CaringType caringType) {
  return CaringRules::DnaOfNextCare(Needs(), GetSanctuaryLevel(sanctuary), dino ? &*dino : nullptr,
                                    caringType);
}

}  // namespace Zal
