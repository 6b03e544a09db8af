// The scripted first battles of a new player: step by step, what is said, where the screen points, and what
// the player must do.
#pragma once
#include "battle/forward.h"
#include "data/records/record.h"

namespace Zal {

// What the player can do, or what a battle waits for.
enum class TutorialBattleActionId : int32_t {
  Invalid = -1,
  None,
  DialogCompleted,
  DinoSelected,
  AbilitySelected,
  PauseUntilActionChoice,
  AbilityHold,
  PauseUntilPlayerDinoDeath,
  DinoHold,
  HpBarSelected,
  SwapSelected,
  Done
};

// What the screen can point at.
enum class TutorialBattleInteractibleId : int32_t {
  Invalid = -1,
  None,
  DinoSwap1,
  DinoSwap2,
  DinoSwap3,
  DinoSwap4,
  Swap,
  Ability1,
  Ability2,
  Ability3,
  Ability4,
  PlayerActionBar,
  PlayerCloseDinoHpBar,
  OpponentCloseDinoHpBar,
  OpponentActionBar,
  PlayerOpenDinoHpBar,
  OpponentOpenDinoHpBar
};

struct TutorialBattleStepData : Record {
  enum class Position { Bottom, MiddleBottom, Middle, MiddleTop, Top, BigPopup };

  TutorialBattleActionId ActionId = TutorialBattleActionId::Invalid;  // it ends the step
  TutorialBattleInteractibleId InteractibleId = TutorialBattleInteractibleId::Invalid;
  bool DisableUiInputs = false;  // all but that one
  bool VisualHelper = true;      // points at it
  Position PopupPosition = Position::Middle;
  bool ShowPicture = false;  // of the narrator
  std::vector<DataLink<TutorialDialogData>> Dialogs;
  DataLink<NarrativeData> BigDialogs;

  void Describe(Fields& fields) override;
};
EnumerationNames NamesOf(TutorialBattleStepData::Position);
using TutorialBattleStepDataWrapper = AuthoredObjectWrapper<TutorialBattleStepData>;

struct TutorialBattleData : Record {
  static constexpr std::string_view DATABASE_KEY = "DB_TUTORIAL_BATTLE";

  std::vector<DataLink<TutorialBattleStepData>> TutorialBattleSteps;
  std::vector<DataLink<TutorialDialogData>> VictoryDialogs;
  std::vector<DataLink<TutorialDialogData>> DefeatDialogs;

  std::vector<std::string> VictoryDialogGuids() const;
  std::vector<std::string> DefeatDialogGuids() const;

  void Describe(Fields& fields) override;
};
using TutorialBattleDataWrapper = AuthoredObjectWrapper<TutorialBattleData>;

// Fixed teams for a battle.
struct PremadeDeckData : Record {
  struct Creature : Record {
    DataLink<CreatureStaticData> CreatureData;
    int32_t Level = 0;

    void Describe(Fields& fields) override;
  };

  bool RandomCreaturesFromPlayerDeck = false;
  bool RandomCreaturesFromAiDeck = false;
  std::vector<Creature> PremadeDeckPlayer;
  std::vector<Creature> PremadeDeckAi;

  void Describe(Fields& fields) override;
};
using PremadeDeckDataWrapper = AuthoredObjectWrapper<PremadeDeckData>;

}  // namespace Zal
