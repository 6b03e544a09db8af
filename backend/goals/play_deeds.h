// Deeds (backend/framework/deeds.h) that goals count, such as those of missions and achievements.
#pragma once
#include <string>

#include "data/records/achievements/resource_requirements.h"
#include "data/records/battles/pve_challenge_data.h"
#include "data/records/features/mission_section_type.h"

namespace Backend {

// His team, his boosts or whatever else he has are others now: some goals only ask for that.
struct HoldingsChanged {};

struct IncubatorStarted {};
struct IncubatorSpedUp {};
struct ScentUsed {
  std::string Resource;  // its GUID
};
struct EmoteSent {
  std::string Emote;  // its GUID
  std::string Mode;   // of the battle, as commands name it
  bool IsHis = true;  // or another player of the battle sent it
};
struct TowerBattleEnded {
  Engine::Ptr<Zal::IPveChallengeData> Tower;
  bool IsWon = false, IsTowerWon = false;
};
struct TourBattleEnded {
  bool IsWon = false, IsTourWon = false;
};
// For his alliance.
struct AlliancePointsEarned {
  int64_t Amount = 0;
  std::string Tournament, Championship;  // the tracking ids of their events
};
// Somebody whom he has brought into the game.
struct RecruitAdvanced {
  int64_t Account = 0;
  int32_t Tier = 0;  // of those that both are paid for
};

// --- Other goals

struct MissionClaimed {
  std::string Period;  // its GUID, as everywhere; empty for a live event's
  Zal::MissionSectionType Type{};
  bool IsSpecial = false;  // of a live event
};
struct MissionBonusClaimed {
  std::string Period;
};
struct MissionRerolled {
  std::string Period;
  Zal::MissionSectionType Type{};
};
struct MissionStreakMoved {
  std::string Period;
  int32_t Step = 0;
};
struct PassStepReached {
  std::string Pass;  // the season's event
  int64_t Steps = 1;
  bool IsLast = false;
};
struct GuideMissionDone {};

}  // namespace Backend
