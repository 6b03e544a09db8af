// The creatures of the running match by their unit ids. It makes each when the server first speaks of it, puts it on
// the board and takes it off, and copies the server's snapshots into it, as the events of the playback say. The match
// controller owns the one that there is.
//
// A unit whose model is still loading is not registered; a place on the board that it is given meanwhile, it takes when it
// has arrived.
#pragma once
#include <map>
#include <memory>
#include <set>

#include "battle/match/unit.h"

namespace Zal {

class SpeedValueCause;
class UnitFactory;

class UnitManager {
 public:
  using Units = std::vector<Ref<Unit>>;

  UnitManager();
  ~UnitManager();

  // Forgets the units. Their objects go with the scene.
  void Clear() { _units.clear(); }
  // A client that comes to a running match learns of the units before it has them.
  void SynchronizeMatchState(const std::vector<Ptr<UnitDescriptor>>& units);
  void FinalizeRejoin();

  // --- Questions. A unit is on the board while it fights, and while it lies there defeated.
  Ref<Unit> GetUnit(int32_t unitId) const;
  Units GetUnitsOnBoard() const;
  Units GetUnitsOnBoardOrDead() const;  // also those whose bodies are gone
  Units GetAliveUnitsOnBoard() const;
  Units GetUnitsOnBoardForAccountId(int64_t accountId) const;
  Ref<Unit> GetFirstUnitOnBoardForAccountId(int64_t accountId) const;
  Ref<Unit> GetUnitOnBoardForPlayerSeatId(int64_t playerSeatId) const;
  Ref<Unit> GetUnitForPlayerSeatId(int64_t playerSeatId) const;
  Units GetUnitsForAccountId(int64_t accountId) const;
  Units GetUnitsForPlayerSeatId(int64_t playerSeatId) const;
  UnitSize GetLargestSize() const;
  UnitSize GetLowestSize() const;
  int32_t GetUnitCount() const { return static_cast<int32_t>(_units.size()); }
  bool IsUnitLoading(int32_t unitId) const { return _unitsLoading.contains(unitId); }

 private:
  struct Placement {
    bool IsSwapping;
    bool Instantly;
  };

  template <class Fits>
  Units Find(Fits fits) const;
  template <class Fits>
  Ref<Unit> FindFirst(Fits fits) const;

  void ListenToPlayback();
  void OnAddUnitsToMatch(const std::vector<Ptr<UnitDescriptor>>& units);
  void OnUnitLoaded(const Ref<Unit>& unit, const Ptr<UnitDescriptor>& descriptor);
  void OnAddUnitToBoard(int64_t playerSeatId, int32_t unitId, Placement placement);
  void PutUnitOnBoard(const Ref<Unit>& unit, int64_t playerSeatId, Placement placement);
  void OnRemoveUnitFromBoard(int32_t unitId, Placement placement);
  void RemoveAtOnce(const Ref<Unit>& unit);
  void OnSetUnitStatus(const Ptr<UnitDescriptor>& descriptor);
  void OnSpeedsChanged(const std::vector<Ptr<SpeedValueCause>>& speeds);

  std::map<int32_t, Ref<Unit>> _units;
  std::map<int32_t, Ptr<UnitDescriptor>> _unitDescriptors;  // of a match that this client rejoins
  std::set<int32_t> _unitsLoading;
  std::map<int32_t, Placement> _unitsToBePutOnBoard;
  std::unique_ptr<UnitFactory> _unitFactory;
  Engine::Listeners _listeners;
};

}  // namespace Zal
