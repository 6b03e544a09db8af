#include "analytics/economy/item_deltas.h"

#include <algorithm>

#include "analytics/service/player_state.h"
#include "core/logging/log_wrapper.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/collectible_type_data.h"
#include "data/records/resources/resource_kinds.h"
#include "session/player/player_save.h"

namespace Zal {

using namespace Kestova::Analytics;

namespace {

class Deltas {
 public:
  explicit Deltas(const Properties& change) : _change(change), _isAhead(IsAheadOfGame(change)) {}

  void AddResources() {
    for (const TrackedResource& tracked : TRACKED_RESOURCES)
      Add(ToReported(tracked), Number(tracked.DeltaKey()), Number(tracked.OverflowKey()),
          HeldAmount(tracked.TypeId()));
  }

  void AddCreatures() {
    const std::vector<std::string> names = List<std::string>("creatures_name");
    const auto rarities = List<std::string>("creatures_rarity"),
               classes = List<std::string>("creatures_class");
    const auto levels = List<int64_t>("creature_level"), deltas = List<int64_t>("delta_dna"),
               overflows = List<int64_t>("overflow_dna");
    for (size_t i = 0; i < names.size(); i++) {
      const auto species = DataManager::Instance().GetCreatureDataByDevName(names[i]);
      if (!species) LogWrapper::LogError("Analytics are told of a creature that there isn't: " + names[i]);
      const auto creature = species ? PlayerSave::Instance().GetCreature(*species) : nullptr;
      const int32_t delta = At(deltas, i);
      int32_t held = int32_t(creature ? creature->Dna : 0);
      // More than this stays nowhere.
      if (species && _isAhead && delta > 0)
        held = int32_t(std::min<int64_t>(held, species->DnaResource()->GetInventoryMax() - delta));
      Add({names[i],
           ResourceClass::Consumable,
           ResourceUsageType::Deferrable,
           {{"creature_rarity:" + At(rarities, i, NOT_AVAILABLE),
             "creature_class:" + At(classes, i, NOT_AVAILABLE),
             "creature_level:" + std::to_string(At(levels, i))}}},
          delta, At(overflows, i), held);
    }
  }

  void AddScents() {
    const std::vector<std::string> names = List<std::string>("scent_capsule_name");
    const auto deltas = List<int64_t>("delta_scent_capsules");
    for (size_t i = 0; i < names.size(); i++) {
      const auto scent = DataManager::Instance().GetPheromoneResourceByDevName(names[i]);
      if (scent) Add(ToReportedScent(*scent), At(deltas, i), 0, HeldAmount(scent->TypeId));
    }
  }

  void AddCollectibles() {
    for (const std::string& guid : List<std::string>("added_collectibles")) {
      const auto collectible = DataLink<CollectibleTypeData>(guid).GetNoWarning();
      if (collectible)
        Add(ToReportedCollectible(*collectible), 1, 0, _isAhead ? 0 : 1);
      else
        LogWrapper::LogError("Analytics are told of a collectible that there isn't: " + guid);
    }
  }

  std::vector<BalanceChange> All;

 private:
  void Add(Resource resource, int32_t delta, int32_t overflow, int32_t held) {
    if (delta == 0 && overflow == 0) return;
    if (_isAhead) ChangesOfAnswer::Present().All[resource.ResourceId] += delta;
    const int32_t balance = held + (_isAhead ? delta : 0);
    if (delta != 0) All.push_back(Zal::ToReported(resource, delta, balance));
    if (overflow == 0) return;
    resource.ResourceId = "overflow_" + resource.ResourceId;
    resource.Usage = ResourceUsageType::Immediate;
    All.push_back(Zal::ToReported(resource, overflow, balance));
  }

  // Most changes change few things.
  int32_t Number(const std::string& name) const {
    return _change.Find(name) ? int32_t(GetProperty<int64_t>(_change, name).value_or(0)) : 0;
  }
  template <class T>
  std::vector<T> List(const std::string& name) const {
    return _change.Find(name) ? GetObjectListProperty<T>(_change, name).value_or(std::vector<T>())
                              : std::vector<T>();
  }
  static int32_t At(const std::vector<int64_t>& list, size_t i) {
    return i < list.size() ? int32_t(list[i]) : 0;
  }
  static std::string At(const std::vector<std::string>& list, size_t i, const char* otherwise) {
    return i < list.size() ? list[i] : otherwise;
  }

  const Properties& _change;
  const bool _isAhead;
};

}  // namespace

BalanceChange ToReported(Resource resource, int32_t delta, int32_t finalBalance) {
  return {std::move(resource), std::max(-delta, 0), std::max(delta, 0), finalBalance};
}

std::vector<BalanceChange> CountItemDeltas(const Properties& change) {
  Deltas deltas(change);
  deltas.AddResources();
  deltas.AddCreatures();
  deltas.AddScents();
  deltas.AddCollectibles();
  return std::move(deltas.All);
}

}  // namespace Zal
