// A battle of a trial isle, with opponents who fit the player. Client and server go by the same.
#pragma once
#include "data/records/map/isle_battle_data.h"
#include "data/records/map/isle_data.h"

namespace Zal {

class ScaledIsleBattle : public IsleBattleData {
 public:
  // The level is that of the node in the player's save.
  ScaledIsleBattle(const IsleBattleData& battle, int32_t scalingLevel)
      : IsleBattleData(battle), _scalingLevel(scalingLevel) {}

  std::vector<Ptr<IBattleCreatureData>> GetTeam() const override;
  bool Allows(const std::string& species) const;

 private:
  int32_t _scalingLevel;
};

}  // namespace Zal
