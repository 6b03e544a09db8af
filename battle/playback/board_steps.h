// Creatures come to the match and to the board, leave it, and change places. The unit manager moves them, and each
// tells when it has arrived: for most, the battle waits.
#pragma once
#include <set>

#include "battle/match/intended_action.h"
#include "battle/match/unit.h"

namespace Zal {

// Loads the models of all creatures. This can't be hurried.
class IntendedAddUnitsToMatch : public IntendedAction {
 public:
  explicit IntendedAddUnitsToMatch(const Ptr<Parameters>& given);
  bool CanForceCompletion() const override { return false; }

 protected:
  void Execute() override;
  void ForceCompletionImpl() override;

 private:
  void OnUnitAdded(int32_t unitId);
  void CompleteWhenAllAreThere();

  const Ptr<Parameters> _given;
  const std::vector<Ptr<UnitDescriptor>> _units;
  std::set<int32_t> _missing;
};

// Creatures that enter the board at the same time.
class IntendedAddUnitTogether : public IntendedAction {
 public:
  explicit IntendedAddUnitTogether(const Ptr<Parameters>& given);

 protected:
  void Execute() override { Add(false); }
  void ForceCompletionImpl() override { Add(true); }
  std::string Describe() const override;

 private:
  void Add(bool isCatchingUp);
  void OnUnitAdded(int32_t unitId);

  const std::vector<int32_t> _unitIds;
  std::set<int32_t> _missing;
};

class IntendedAddUnit : public IntendedAction {
 public:
  explicit IntendedAddUnit(const Ptr<Parameters>& given);

 protected:
  void Execute() override;
  void ForceCompletionImpl() override { Add(true); }
  std::string Describe() const override { return " UnitId=" + std::to_string(_unitId); }

 private:
  void Add(bool isInstant);
  void OnAdded();

  const int32_t _unitId;
  const bool _isSwapping;
};

class IntendedRemoveUnit : public IntendedAction {
 public:
  explicit IntendedRemoveUnit(const Ptr<Parameters>& given);

 protected:
  void Execute() override;
  void ForceCompletionImpl() override;
  std::string Describe() const override { return " UnitId=" + std::to_string(_unitId); }

 private:
  const int32_t _unitId;
  const bool _isSwapping;
};

// Between the leaving and the coming of two creatures that change places: their seats do so, too.
class IntendedSwitchUnitFieldPos : public IntendedAction {
 public:
  explicit IntendedSwitchUnitFieldPos(const Ptr<Parameters>& given);

 protected:
  void Execute() override;
  void ForceCompletionImpl() override { ExchangeSeats(); }

 private:
  void ExchangeSeats() const;

  const Ptr<UnitDescriptor> _from;
  const Ptr<UnitDescriptor> _to;
};

// Says that a creature will be swapped out.
class IntendedWillSwap : public IntendedAction {
 public:
  explicit IntendedWillSwap(const Ptr<Parameters>& given);

 protected:
  bool CanExecute() override;
  void Execute() override;
  void UpdateExecution() override;
  void ForceCompletionImpl() override;

 private:
  const int32_t _unitId;
  float _timer = 0;
};

}  // namespace Zal
