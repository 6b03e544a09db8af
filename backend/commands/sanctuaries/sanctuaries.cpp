// Sanctuaries: players leave creatures there, look after them and others', and have them back. Whatever comes of a
// command about a sanctuary is pushed after its answer, refusals included, but for those of care.
#include "backend/player/sanctuaries.h"

#include <algorithm>

#include "backend/framework/area.h"
#include "backend/framework/beginning.h"
#include "backend/framework/command_table.h"
#include "backend/framework/coordinates.h"
#include "backend/player/creatures.h"
#include "backend/player/status.h"
#include "backend/rewards/payout.h"
#include "backend/tournaments/tournaments.h"
#include "base/values/numbers.h"
#include "base/values/text.h"
#include "commands/sanctuaries/care_messages.h"
#include "commands/sanctuaries/caring_rules.h"
#include "commands/sanctuaries/save_messages.h"
#include "commands/sanctuaries/storage_messages.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/sanctuary_creature_static_data.h"
#include "data/records/features/unlockable_data.h"
#include "data/records/map/sanctuary_config.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/single_rewards.h"
#include "map/geo/geoloc_utils.h"
#include "map/town/town_places.h"

namespace Backend {

using namespace Zal;
using Codes = SanctuaryFailureCodes;
using Error = Codes::ErrorKey;
using Action = Codes::ActionType;

namespace {

// The clock counts milliseconds; the times kept with sanctuaries and creatures are in seconds.
int64_t Now(const Account& player) { return player.World.Clock.Time() / 1000; }

Ptr<SanctuaryConfig> Settings() {
  const auto settings = GetConfiguration<SanctuaryConfig>();
  if (!settings) throw Refused(CommandResults::FAILED);
  return settings;
}

bool IsUnlocked(Account& player) {
  const auto unlocking = GetConfiguration<UnlockableConfiguration>();
  return unlocking &&
         player.Get<Status>().Level >= unlocking->GetUnlockableRequiredLevel(Unlockable::Sanctuaries);
}

// --- Where it is

// Sanctuaries stand at the places that all clients know, exactly: another point beside one would be a sanctuary of its own.
bool IsPlace(const std::string& latitude, const std::string& longitude) {
  // The text is turned into a point id and compared with the ids of the town's places in that
  // cell, so one more trailing zero still matches, while a number that gives another id doesn't.
  const auto where = ParsePlace(latitude, longitude);
  if (!where) return false;
  const uint64_t point = GeolocUtils::PointId(where->Lat, where->Lng);
  return std::ranges::any_of(PlacesOfTown(GeolocUtils::ShortRangeCellId(point)), [&](const TownPlace& place) {
    return GeolocUtils::PointId(place.Where.Lat, place.Where.Lng) == point;
  });
}

// The one there, or a closed one that nobody has opened yet, with the coordinates as they came.
Ptr<SanctuaryObject> SanctuaryAt(World& world, const std::string& latitude, const std::string& longitude) {
  const auto closed = New<SanctuaryObject>(latitude, longitude);
  const SanctuariesOfCell* const cell = SanctuariesOfCell::Find(world, closed->CellId());
  if (const Ptr<SanctuaryObject> open = cell ? cell->FindOpen(closed->PointIdAsUlong()) : nullptr) {
    // The open one is shared by all, so it carries the text of whoever asked last.
    open->SanctuaryLat = latitude;
    open->SanctuaryLng = longitude;
    return open;
  }
  // One enclosure for each configured index, in order, so that a position in EnclosuresList is
  // also the EnclosureIndex; Leave picks by position. Nothing is stored yet: a closed one is lost
  // unless Open takes it.
  for (int32_t i = 0; i < Settings()->GetEnclosuresCount(); i++) {
    closed->EnclosuresList.push_back(New<SanctuaryEnclosureObject>());
    closed->EnclosuresList.back()->EnclosureIndex = i;
  }
  return closed;
}

// From now on it is there for everybody. One that had closed begins anew.
void Open(Account& player, const Ptr<SanctuaryObject>& sanctuary) {
  if (sanctuary->IsActive()) return;
  sanctuary->SanctuaryActivationTime = Now(player);
  auto& all = player.World.States.Get<SanctuariesOfCell>(std::to_string(sanctuary->CellId())).All;
  // SanctuaryAt found no open one at this point, so whatever was there is closed and gets swept
  // out here, along with other closed ones of the cell. The point then ends up with one entry.
  std::erase_if(all, [&](const auto& other) { return !other->IsActive(); });
  all.push_back(sanctuary);
}

// --- What is pushed

void Tell(const Account& player, SanctuaryStorageReceived_Response event, Action action) {
  event.ActionType = Codes::WireTextOf(action);
  if (event.SanctuaryObject) event.SanctuaryObject->GetDinoList();  // forgets who has left
  player.Push(event);
}

void TellSanctuary(const Account& player, const Ptr<SanctuaryObject>& sanctuary, Action action,
                   const Ptr<SanctuaryDinoObject>& added = nullptr) {
  SanctuaryStorageReceived_Response event;
  event.Result = CommandResults::OK;
  event.SanctuaryObject = sanctuary;
  event.AddedDino = added;
  Tell(player, event, action);
}

// The command itself still answers as done; the failure is in this pushed event. Handlers
// therefore return after it rather than throw.
void TellRefusal(const Account& player, Error error, Action action) {
  SanctuaryStorageReceived_Response event;
  event.Result = CommandResults::FAILED;
  event.ErrorKey = Codes::WireTextOf(error);
  Tell(player, event, action);
}

// --- Looking

void Look(Session& session, const SanctuaryRequestStorage_Request& request,
          SanctuaryRequestStorage_Response&) {
  // The answer stays empty, and what was found goes out as a push. A closed sanctuary is shown
  // too, and looking doesn't open it. The visit is announced last, and for known places only,
  // which is what brings companions.
  Account& player = *session.Player;
  const SanctuaryPlace& place = request.Place;
  if (!IsPlace(place.Lat, place.Lng))
    return TellRefusal(player, Error::POI_ERROR, Action::ACTION_REQUEST_STORAGE);
  TellSanctuary(player, SanctuaryAt(player.World, place.Lat, place.Lng), Action::ACTION_REQUEST_STORAGE);
  player.Did(SanctuaryVisited{place.Lat, place.Lng});
}

// The id of a sanctuary's storage is that of its point.
void LookAtMany(Session& session, const SanctuaryRequestBatchStorage_Request& request,
                SanctuaryRequestBatchStorage_Response&) {
  constexpr size_t MOST = 100;
  SanctuaryBatchStorageReceived_Response event;
  event.Result = CommandResults::OK;
  event.SanctuaryObjectList.emplace();
  const std::vector<std::string> ids = Orvex::Split(request.StorageIds, ',');
  // Ids past the first 100 are ignored, unreadable ones become 0, and points with no open
  // sanctuary are left out, so the list can be shorter than the request. It is created above even
  // when it stays empty.
  for (size_t i = 0; i < std::min(ids.size(), MOST); i++) {
    const auto point = static_cast<uint64_t>(Orvex::ParseInteger(ids[i]).value_or(0));
    const auto* const cell = SanctuariesOfCell::Find(*session.World, GeolocUtils::LongRangeCellId(point));
    const Ptr<SanctuaryObject> sanctuary = cell ? cell->FindOpen(point) : nullptr;
    if (sanctuary) event.SanctuaryObjectList->push_back(sanctuary);
  }
  session.Player->Push(event);
}

// --- Leaving a creature

int32_t FreeSlots(const SanctuaryObject& sanctuary, int32_t enclosureIndex) {
  const int32_t level = CaringRules::LevelOf(&sanctuary);
  const Ptr<SanctuaryConfig> settings = Settings();
  int32_t open = 0;
  // Counts the slots that the sanctuary's level has opened, then takes off those in use. With four
  // slots that open at levels 1, 1, 3 and 5, level 3 opens three; two creatures there leave one
  // free.
  for (int32_t slot = 0; slot < settings->GetEnclosureDinoCapacity(enclosureIndex); slot++)
    open += settings->FindSlot(enclosureIndex, slot)->LevelUnlock <= level;
  return open - sanctuary.GetEnclosureDinoCount(enclosureIndex);
}

// Why the player can't leave a creature there; none when he can.
std::optional<Error> FaultOf(Account& player, const SanctuaryAddDino_Request& request) {
  // The first fault found is the one told, and no sanctuary is opened and no creature placed on
  // the way. The order matters in places: the creature must be owned before its data is read, and
  // the enclosure index must be in range before FreeSlots looks at it.
  if (!IsPlace(request.Place.Lat, request.Place.Lng)) return Error::POI_ERROR;
  const Ptr<Creature> creature = player.Get<Creatures>().Find(request.CreatureId);
  if (!creature) return Error::DINO_NOT_OWNED;
  // CanLiveThere goes first, as the second test follows the link to the sanctuary data without
  // checking it.
  const bool canLiveThere = CaringRules::CanLiveThere(*creature) &&
                            creature->Data->SanctuaryCreatureData.Get()->IsPlayerLevelHighEnoughToInteract();
  if (!IsUnlocked(player) || !canLiveThere) return Error::BAD_DATA;
  const CreaturesAway& away = player.Get<CreaturesAway>();
  if (away.Has(request.CreatureId)) return Error::CREATURE_NOT_IN_SANCTUARY;
  if (IsKeptByTeam(player, request.CreatureId)) return Error::DINO_IN_DECK;
  const auto levels = GetConfiguration<SanctuaryLevelConfig>();
  // Creatures stay in All until their owner collects them, so one that has gone home but wasn't
  // collected still takes up a place.
  if (!levels || std::ssize(away.All) >= levels->GetAllowedCreatureCountByPlayerLevel())
    return Error::MAX_DINO_COUNT_REACHED;
  if (request.EnclosureIndex < 0 || request.EnclosureIndex >= Settings()->GetEnclosuresCount())
    return Error::BAD_DATA;
  const auto sanctuary = SanctuaryAt(player.World, request.Place.Lat, request.Place.Lng);
  if (FreeSlots(*sanctuary, static_cast<int32_t>(request.EnclosureIndex)) < 1)
    return Error::MAX_DINO_REACHED_IN_ENCLOSURE;
  return std::nullopt;
}

// The strength counts in thousands, as care brings the sanctuary points by it.
int64_t ScoreOf(const Creature& creature) {
  // At least 1, so that weak creatures count for something too: a power of 200 gives 1, one of
  // 4000 gives 4.
  return std::max<int64_t>(Orvex::ToInteger<int64_t>(creature.GetPowerScore() / 1000), 1);
}

void Leave(Session& session, const SanctuaryAddDino_Request& request, SanctuaryAddDino_Response&) {
  Account& player = *session.Player;
  if (const auto fault = FaultOf(player, request))
    return TellRefusal(player, *fault, Action::ACTION_ADD_DINO);
  const auto sanctuary = SanctuaryAt(player.World, request.Place.Lat, request.Place.Lng);
  // Opened before the creature's record is filled in, since the record copies the activation time,
  // which a closed sanctuary doesn't have yet.
  Open(player, sanctuary);
  const Ptr<Creature> creature = player.Get<Creatures>().Find(request.CreatureId);
  CreaturesAway& away = player.Get<CreaturesAway>();
  const auto dino = New<SanctuaryDinoObject>();
  dino->CreatureId = request.CreatureId;
  dino->StorageId = ++away.Count;
  dino->CreaturePlacementTimeSeconds = Now(player);
  dino->SanctuaryActivationTime = sanctuary->SanctuaryActivationTime;
  dino->CreatureSanctuaryLat = sanctuary->SanctuaryLat;
  dino->CreatureSanctuaryLng = sanctuary->SanctuaryLng;
  dino->CreatureLevel = creature->Level;
  dino->CreatureOwnerId = player.Id;
  dino->CreatureMetaScore = ScoreOf(*creature);
  dino->SkinId = creature->SkinId;
  // One and the same record goes into the enclosure and into the owner's list, so both see each
  // change to it. They let go of it separately: the enclosure when its creatures are listed, the
  // owner when he collects. FaultOf has checked the index.
  sanctuary->EnclosuresList[static_cast<size_t>(request.EnclosureIndex)]->DinosList().push_back(dino);
  away.All.push_back(dino);
  TellSanctuary(player, sanctuary, Action::ACTION_ADD_DINO, dino);
  player.Did(CreatureLeftInSanctuary{request.CreatureId, sanctuary->SanctuaryLat, sanctuary->SanctuaryLng,
                                     request.IsLocalAcces});
}

// --- Care

Ptr<SanctuaryDinoObject> FindDino(const SanctuaryObject& sanctuary, const TakeCareCreature_Request& request) {
  // Several players may have left a creature with the same id, so the owner has to match as well.
  // Listing drops those that have gone home, which therefore aren't found.
  const auto dinos = sanctuary.GetDinoList();
  const auto found = std::ranges::find_if(dinos, [&](const auto& dino) {
    return dino->CreatureId == request.CreatureGuid && dino->CreatureOwnerId == request.OwnerAccountId;
  });
  return found == dinos.end() ? nullptr : *found;
}

// Keeps one entry for each creature, owner and kind of care. A fresh one starts at the default and
// is lowered at once: with a default of 3 the first care leaves 2, then 1, then 0, where it stays.
void UseUpNeed(Account& player, const TakeCareCreature_Request& request,
               const CaringDiminishingValuesConfig& limits) {
  auto& needs = player.Get<Status>().ProvidedCaringNeeds.CreaturesNeeds;
  const auto isMeant = [&](const SanctuaryCreatureNeedsEntry& need) {
    return need.CreatureGuid == request.CreatureGuid && need.CreatureOwnerId == request.OwnerAccountId &&
           need.CaringTypeId == request.CaringResourceId;
  };
  auto need = std::ranges::find_if(needs, isMeant);
  if (need == needs.end()) {
    SanctuaryCreatureNeedsEntry fresh;
    fresh.SanctuaryPlaceId = request.PointId;
    fresh.CreatureGuid = request.CreatureGuid;
    fresh.CreatureOwnerId = request.OwnerAccountId;
    fresh.CaringTypeId = request.CaringResourceId;
    fresh.CurrentNeedLevel = limits.DefaultNeedLevel;
    // Inserting may move the vector's contents, so the iterator is taken anew from its result.
    need = needs.insert(needs.end(), fresh);
  }
  need->CurrentNeedLevel = std::max(need->CurrentNeedLevel - 1, 0);
  need->LastActionTimestamp = player.World.Clock.Time();
}

Ptr<CaringDiminishingValuesConfig> Limits() {
  const auto limits = GetConfiguration<CaringDiminishingValuesConfig>();
  if (!limits) throw Refused(CommandResults::FAILED);
  return limits;
}

// Refusals of care are thrown and so reach the command's answer, unlike those of leaving. Nothing
// is changed here.
void CheckCare(Account& player, const TakeCareCreature_Request& request) {
  if (CaringRules::KindOf(request.CaringResourceId) == CaringType::Invalid || request.Amount != 1 ||
      !IsPlace(request.Lat, request.Lng))
    throw Refused(CommandResults::INVALID);
  // A number of 0 is not compared, so commands without one are never taken for repeats. The number
  // is stored near the end of Care, so an attempt refused before that can be sent again with the
  // same one.
  if (request.OperationUID != 0 && request.OperationUID == player.Get<CreaturesAway>().LastOperation)
    throw Refused(CommandResults::OPERATION_ALREADY_PROCESSED);
  if (!IsUnlocked(player)) throw Refused(CommandResults::FAIL_TO_GIVE_CARE);
}

void Care(Session& session, const TakeCareCreature_Request& request, TakeCareCreature_Response& answer) {
  Account& player = *session.Player;
  CheckCare(player, request);
  const auto sanctuary = SanctuaryAt(player.World, request.Lat, request.Lng);
  const Ptr<SanctuaryDinoObject> dino = FindDino(*sanctuary, request);
  const Ptr<CreatureStaticData> species = dino ? dino->Species() : nullptr;
  const auto habits = species ? species->SanctuaryCreatureData.GetNoWarning() : nullptr;
  if (!habits || !habits->IsPlayerLevelHighEnoughToInteract())
    throw Refused(CommandResults::FAIL_TO_GIVE_CARE);
  Payout payout(player);
  payout.Take(request.CaringResourceId, request.Amount);

  // Needs are refilled for the time gone by before they are read, or the DNA would be reckoned
  // from old levels. needs is a reference, so the result below shows them as UseUpNeed leaves
  // them.
  RefillNeeds(player);
  SanctuaryCreatureNeeds& needs = player.Get<Status>().ProvidedCaringNeeds;
  const CaringType kind = CaringRules::KindOf(request.CaringResourceId);
  // The list holds what the coming acts of this kind would bring, the next one first, so it has to
  // be read before UseUpNeed lowers the need. When the list is empty, care still brings 1.
  const auto ahead = CaringRules::DnaOfAllCare(needs, CaringRules::LevelOf(&*sanctuary), &*dino)[kind];
  const int64_t dna = ahead.empty() ? 1 : ahead.front();
  payout.GiveDna(*species, dna);
  UseUpNeed(player, request, *Limits());
  const int64_t points = CaringRules::PointsOfCare(*dino);
  sanctuary->SanctuaryPoints += points;
  player.Get<CreaturesAway>().LastOperation = request.OperationUID;
  answer.CaringResourceId = request.CaringResourceId;

  TellSanctuary(player, sanctuary, Action::ACTION_GIVE_CARE_TO_CREATURE);
  TakeCareCreatureResult_Response result;
  result.Result = CommandResults::OK;
  result.CreatureGuid = request.CreatureGuid;
  result.CaringResourceId = request.CaringResourceId;
  result.Amount = request.Amount;
  result.PlayerRewards = payout.Rewards();
  result.SanctuaryPoints = points;
  // Taken after the points were added, so a level reached by this very care shows.
  result.SanctuaryLevel = CaringRules::LevelOf(&*sanctuary);
  result.HasCareActionsLeft = std::ssize(needs.CreaturesNeeds) < Limits()->MaxCaringActionsLimit;
  result.ProvidedCaringNeeds = needs;
  player.Push(result);
  player.Did(CreatureCaredFor{request.CreatureGuid, request.CaringResourceId, dna});
}

// --- Having them back

void Collect(Session& session, const SanctuaryCollectReturnedDinos_Request&,
             SanctuaryCollectReturnedDinos_Response& answer) {
  Account& player = *session.Player;
  auto& away = player.Get<CreaturesAway>().All;
  Payout payout(player);
  // Paid first and erased after, both by IsReleased, so a creature is paid for once and a second
  // request finds nothing. One whose species is unknown brings no DNA but is erased as well.
  for (const auto& dino : away) {
    const Ptr<CreatureStaticData> species = dino->IsReleased() ? dino->Species() : nullptr;
    if (species) payout.GiveDna(*species, dino->GetEndOfDurationDnaRewardAmount());
  }
  std::erase_if(away, [](const auto& dino) { return dino->IsReleased(); });
  answer.DinosSave = away;
  payout.Tell(answer);
}

}  // namespace

const Area SANCTUARIES([](CommandTable& commands) {
  commands.Add<GetSanctuarySave_Request>(
      [](Session& session, const GetSanctuarySave_Request&, GetSanctuarySave_Response& answer) {
        // Unlike collecting, this erases nothing, so creatures that have gone home but weren't
        // collected are listed as well.
        answer.DinosSave = session.Player->Get<CreaturesAway>().All;
      });
  commands.Add<SanctuaryRequestStorage_Request>(&Look);
  commands.Add<SanctuaryRequestBatchStorage_Request>(&LookAtMany);
  commands.Add<SanctuaryAddDino_Request>(&Leave);
  commands.Add<TakeCareCreature_Request>(&Care);
  commands.Add<SanctuaryCollectReturnedDinos_Request>(&Collect);
  commands.Add<SetSanctuaryTutorialDone_Request>([](Session& session,
                                                    const SetSanctuaryTutorialDone_Request& request,
                                                    SetSanctuaryTutorialDone_Response& answer) {
    session.Player->Get<Status>().IsSanctuaryTutorialCompleted = request.IsCompleted;
    answer.IsCompleted = request.IsCompleted;
  });
});
// A reset profile starts with an empty list; the running number and the last operation kept beside
// it go too.
const Area SANCTUARY_DEEDS([](Deeds& deeds) {
  deeds.On<ProfileReset>([](Account& player, const ProfileReset&) { player.Forget<CreaturesAway>(); });
});

}  // namespace Backend
