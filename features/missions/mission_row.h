// A mission of a period, with a way to have another one instead, or of a live event.
#pragma once
#include "commands/missions/mission_v2_save.h"
#include "features/missions/mission_card.h"

namespace Zal {

class MissionRow : public MissionCard {
 public:
  // Of a period or, without one, of a live event; as MissionV2Save names them.
  void Show(const std::string& periodGuid, const std::string& missionId);

 private:
  void OnEnabled() override;
  bool CanReroll(const MissionV2Progress& progress) const;

  std::string _periodGuid, _missionId;
};

}  // namespace Zal
