#include "backend/tracking/resource_report.h"

#include <algorithm>

#include "analytics/hub/tracked_resources.h"
#include "analytics/hub/tracking_words.h"
#include "backend/player/collectibles.h"
#include "backend/player/creatures.h"
#include "backend/player/resources.h"
#include "backend/tracking/tracking.h"
#include "commands/session/direct_tracking.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_class.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/resources/collectible_type_data.h"
#include "data/records/resources/resource_kinds.h"
#include "engine/core/contains.h"
#include "net/protocol/sfc_serializer.h"

namespace Backend {

using namespace Zal;
using OrvexNet::SessionList;

namespace {

thread_local ResourceReport* Innermost = nullptr;

// Only what is there: looking must not begin anything.
template <class T>
const T* Known(Account& player) {
  return player.World.States.Find<T>(std::to_string(player.Id));
}

struct WaitingReports {
  static constexpr const char* KIND = "waiting_reports";
  static constexpr size_t MOST = 100;  // of somebody who doesn't come back
  void Describe(Engine::Fields& fields) { fields("log", Log, Engine::Optional{}); }
  GameServerMap Log;
};

// A list for each property, an element for each creature.
struct CreatureLists {
  SessionList Names, Rarities, Classes, Levels, Deltas, Overflows;

  void Add(Account& player, const CreatureStaticData& species, const std::string& guid, int64_t delta,
           int64_t overflow) {
    const auto* const creatures = Known<Creatures>(player);
    const auto owned = creatures ? player.Get<Creatures>().Find(guid) : nullptr;
    Names.emplace_back(species.DevName);
    Rarities.emplace_back(species.Rarity()->DevName);
    Classes.emplace_back(species.CreatureClass()->DevName);
    Levels.emplace_back(int64_t(owned ? owned->Level : 0));
    Deltas.emplace_back(delta);
    Overflows.emplace_back(overflow);
  }
  void Tell(GameServerMap& properties) const {
    if (Names.empty()) return;
    properties["creatures_name"] = Names;
    properties["creatures_rarity"] = Rarities;
    properties["creatures_class"] = Classes;
    properties["creature_level"] = Levels;
    properties["delta_dna"] = Deltas;
    properties["overflow_dna"] = Overflows;
  }
};

}  // namespace

ResourceReport::ResourceReport(Account& player) : _player(player), _outer(std::exchange(Innermost, this)) {
  if (const auto* const resources = Known<Resources>(player)) _before = resources->Amounts;
  if (const auto* const collectibles = Known<Collectibles>(player)) _collectibles = collectibles->Owned;
}

ResourceReport::~ResourceReport() { Innermost = _outer; }

void ResourceReport::NoteOverflow(const Account& player, int32_t typeId, int64_t amount) {
  for (ResourceReport* report = Innermost; report; report = report->_outer)
    if (report->_player.Id == player.Id && amount > 0) report->_overflow[typeId] += amount;
}

void ResourceReport::NotePassPoints(const Account& player, int64_t amount) {
  for (ResourceReport* report = Innermost; report; report = report->_outer)
    if (report->_player.Id == player.Id) report->_passPoints += amount;
}

void ResourceReport::NoteWebOrder(const Account& player, const std::string& product, const Orvex::Guid& id) {
  for (ResourceReport* report = Innermost; report; report = report->_outer)
    if (report->_player.Id == player.Id) report->_webOrder = {product, id};
}

void ResourceReport::Omit(const Account& player) {
  for (ResourceReport* report = Innermost; report; report = report->_outer)
    if (report->_player.Id == player.Id) report->_isOmitted = true;
}

std::map<int32_t, ResourceReport::Change> ResourceReport::Changes() const {
  std::map<int32_t, Change> changes;
  // None is left of what a report within this one has told.
  for (const auto& [type, amount] : _overflow)
    if (amount != 0) changes[type].Overflow = amount;
  if (const auto* const resources = Known<Resources>(_player)) {
    for (const auto& [type, amount] : resources->Amounts) {
      const auto before = _before.find(type);
      const int64_t delta = amount - (before == _before.end() ? 0 : before->second);
      if (delta != 0) changes[type].Delta = delta;
    }
  }
  return changes;
}

std::vector<std::string> ResourceReport::NewCollectibles() const {
  std::vector<std::string> added;
  if (const auto* const collectibles = Known<Collectibles>(_player)) {
    std::ranges::copy_if(collectibles->Owned, std::back_inserter(added),
                         [this](const std::string& guid) { return !Engine::Contains(_collectibles, guid); });
  }
  return added;
}

GameServerMap ResourceReport::Describe(const std::map<int32_t, Change>& changes) const {
  GameServerMap properties;
  CreatureLists creatures;
  SessionList scents, scentDeltas;
  for (const auto& [type, change] : changes) {
    const auto* const tracked = std::ranges::find(TRACKED_RESOURCES, type, &TrackedResource::TypeId);
    if (tracked != std::end(TRACKED_RESOURCES)) {
      if (change.Delta != 0) properties[tracked->DeltaKey()] = change.Delta;
      if (change.Overflow != 0) properties[tracked->OverflowKey()] = change.Overflow;
      continue;
    }
    const auto resource = DataManager::Instance().GetResource<ResourceTypeData>(type);
    if (const auto dna = resource.As<CreatureDNAResource>()) {
      creatures.Add(_player, *dna->Creature(), dna->CreatureData.Guid, change.Delta, change.Overflow);
    } else if (resource.As<PheromoneResourceData>() && change.Delta != 0) {
      scents.emplace_back(resource->DevName), scentDeltas.emplace_back(change.Delta);
    }
  }
  creatures.Tell(properties);
  if (!scents.empty()) {
    properties["scent_capsule_name"] = scents;
    properties["delta_scent_capsules"] = scentDeltas;
  }
  SessionList collectibles;
  for (const std::string& guid : NewCollectibles()) collectibles.emplace_back(guid);
  if (!collectibles.empty()) properties["added_collectibles"] = collectibles;
  return properties;
}

void ResourceReport::LeaveOut(const ResourceReport& told, const std::map<int32_t, Change>& changes) {
  if (_player.Id != told._player.Id) return;
  for (const auto& [type, change] : changes) {
    _before[type] += change.Delta;
    if (change.Overflow != 0) _overflow[type] -= change.Overflow;
  }
  for (const std::string& guid : told.NewCollectibles()) _collectibles.push_back(guid);
  _passPoints -= told._passPoints;
}

// Those that come alone have an event each.
void ResourceReport::TellCollectibles(const GameServerMap& reasons, Ptr<ToTrackData>& log) const {
  for (const std::string& guid : NewCollectibles()) {
    const auto collectible = DataLink<CollectibleTypeData>(guid).GetNoWarning();
    if (!collectible) continue;
    Track(log, &TrackingConfiguration::CollectibleUnlocked,
          {{"collectible_id", guid},
           {"collectible_name", collectible->GetDevName()},
           {"collectible_type", collectible->GetTrackingCollectibleType()},
           {"collectible_collection_type", collectible->Type},
           {"collectible_category", collectible->GetTrackingCollectibleCategory()},
           {"game_context", reasons.Get<std::string>("transformation_context")},
           {"game_sub_context", reasons.Get<std::string>("transformation_subcontext")}});
  }
}

void ResourceReport::Tell(const ChangeReason& reason, Ptr<ToTrackData>& log) const {
  if (_isOmitted) return;
  const auto changes = Changes();
  GameServerMap properties = Describe(changes);
  if (properties.empty() && _passPoints == 0) return;
  for (ResourceReport* outer = _outer; outer; outer = outer->_outer) outer->LeaveOut(*this, changes);
  const GameServerMap reasons = {{"transformation_context", reason.Context},
                                 {"transformation_subcontext", reason.SubContext}};
  auto told = New<ToTrackData>();
  if (changes.empty()) {
    TellCollectibles(reasons, told);
  } else if (!properties.empty()) {
    const bool hasLost =
        std::ranges::any_of(changes, [](const auto& change) { return change.second.Delta < 0; });
    const bool isFree = !hasLost && reason.Api == "PurchaseItemListener";
    for (const auto& [key, value] : reasons) properties[key] = value;
    properties["reward_id_name"] = _webOrder ? _webOrder->first : reason.Product;
    properties["economic_change_type"] = reason.EconomicType;
    properties["resource_change_category"] = isFree ? "free" : "na";
    properties["resource_change_reason"] =
        hasLost ? TrackingTransactionType::Consume : TrackingTransactionType::Collect;
    properties["flow"] = hasLost ? "Out" : "In";
    properties["server_api"] = reason.Api;
    if (_webOrder) {
      properties["productId"] = _webOrder->first;
      properties["purchaseUUID"] = _webOrder->second.ToText();
      Track(told, &TrackingConfiguration::XsollaPurchase, std::move(properties));
    } else {
      Track(told, &TrackingConfiguration::ResourceChanged, std::move(properties));
    }
  }
  if (_passPoints != 0) {
    GameServerMap points = reasons;
    points["exp_amount"] = _passPoints;
    Track(told, &TrackingConfiguration::BattlePassExpCollect, std::move(points));
  }
  if (told->evt.empty()) return;
  if (!log) log = New<ToTrackData>();
  log->evt.insert(log->evt.begin(), told->evt.begin(), told->evt.end());
}

void ResourceReport::TellClient(const ChangeReason& reason) const {
  DirectTracking_Response told;
  told.Result = CommandResults::OK;
  Tell(reason, told.Log);
  if (!told.Log) return;
  SayCause(*told.Log, reason);
  if (_player.World.FindSession(_player.Id)) return _player.Push(told);
  if (const auto former = TakeWaiting(_player))
    told.Log->evt.insert(told.Log->evt.begin(), former->evt.begin(), former->evt.end());
  if (told.Log->evt.size() > WaitingReports::MOST) told.Log->evt.resize(WaitingReports::MOST);
  _player.Get<WaitingReports>().Log = *OrvexNet::SfcSerializer::ToMap(*told.Log);
}

Ptr<ToTrackData> ResourceReport::TakeWaiting(Account& player) {
  const GameServerMap log = std::exchange(player.Get<WaitingReports>().Log, {});
  if (log.empty()) return nullptr;
  const auto waiting = New<ToTrackData>();
  OrvexNet::SfcSerializer::InitializeObject(*waiting, log);
  return waiting;
}

}  // namespace Backend
