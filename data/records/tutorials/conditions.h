// What steps of a tutorial may depend on. The answers stand in features/tutorials/steps.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct Condition : Record {
 protected:
  Condition() = default;
};

struct ConditionNegation : Condition {
  DataLink<Zal::Condition> Condition;
  void Describe(Fields& fields) override { fields("Condition", Condition); }
};

// Of any species without one.
struct CanCreateDino : Condition {
  DataLink<CreatureStaticData> Dino;
  void Describe(Fields& fields) override { fields("Dino", Dino); }
};
struct CanEvolveDino : Condition {
  DataLink<CreatureStaticData> Dino;
  void Describe(Fields& fields) override { fields("Dino", Dino); }
};

struct HasCompletedCampaignMission : Condition {
  int32_t Mission = 0;  // its place in the first chapter, from 0
  void Describe(Fields& fields) override { fields("Mission", Mission); }
};
struct HasPlayedDrone : Condition {
  int32_t Count = 0;
  void Describe(Fields& fields) override { fields("Count", Count); }
};
struct IsInGameState : Condition {
  int32_t GameState = 0;  // events/game_state.h
  void Describe(Fields& fields) override { fields("gameState", GameState); }
};

struct GameDoesNeedToPromptForGamerTag : Condition {};
struct HasCollectedGuideMission : Condition {};
struct HasGpsPermission : Condition {};
struct NotGrantedGpsPermission : Condition {};  // nobody has asked for it yet
struct IsCoppaOverAge : Condition {};
struct IsCoppaUnderAge : Condition {};
struct IsInRoster : Condition {};

}  // namespace Zal
