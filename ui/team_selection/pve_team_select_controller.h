// Where the player picks his team for a battle against the computer, or for a brawl: the opponents, the places of his
// team, and below them the creatures that fit the selected place. It doesn't know what kind of battle that is: a strategy
// does. It stays until the battle loads. choose_team.h opens it.
#pragma once

#include "core/params/callback.h"
#include "engine/core/contains.h"
#include "events/awaited_push.h"
#include "ui/battle/tooltips/brawl_perk_view.h"
#include "ui/popups/popup.h"
#include "ui/team_selection/pve_initialize_strategy.h"
#include "ui/team_selection/restrictions_viewer.h"
#include "ui/team_selection/team_select_icon.h"
#include "ui/team_selection/team_stage.h"

namespace Zal {

class PveTeamSelectController : public Popup {
 public:
  using Creatures = PveInitializeStrategy::Creatures;
  static constexpr std::string_view POPUP_ID = "PopupTeamSelect";

  // What it is given besides the strategy; all of it may be left out.
  static constexpr Key<int32_t> MAX_PLAYER_COUNT = "MaxPlayerCount";              // 4 when it is below 1
  static constexpr Key<std::vector<std::string>> CREATURE_LIST = "CreatureList";  // the last team
  // With the species of each place, empty for an empty one. The player goes to battle; and what is his last team from now on,
  // which has those, too, whom only this battle leaves out. EventDelegate tells others that he starts or leaves.
  using TeamAction = Callback<const std::vector<std::string>&>;
  static constexpr Key<TeamAction> START_ACTION = "StartAction", KEEP_ACTION = "KeepAction";

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

  // The battle can do with the places that are left open.
  bool CanStartFight() const { return _initStrategy && _initStrategy->MayBegin(GetTeam()); }
  // The species of each place; empty for one that is open, or whose creature is lent to the player.
  std::vector<std::string> GetTeam() const;

 protected:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  using Icon = Ref<TeamSelectIcon>;

  // --- The team
  void MakePlayerSlots(int32_t count, const std::vector<std::string>& lastTeam);
  // Of the last team, some may not take part here.
  void ShowBattleRules(const std::vector<std::string>& lastTeam);
  void MakeOpponentSlots();
  void ShowRowPerks();
  void SelectSlot(int32_t index);
  void OnTeamCardClicked(int32_t index);
  void SelectNextAvailableSlot();
  void OnRosterCardClicked(const Ptr<Creature>& creature);
  void Place(const Ptr<Creature>& creature);
  void OnCreatureRemoved(int32_t index);
  void OnTeamChanged();
  // Until he fights.
  void RememberChoice() const;
  // At the first empty place for which he has somebody.
  void PointAtEmptyPlace();
  bool IsCreatureInTeam(const std::string& species) const;
  void RememberWhoIsLeftOut(const std::vector<std::string>& lastTeam);
  std::vector<std::string> TeamToKeep() const;
  // Somebody has been brought back.
  void OnCreatureRestored(bool hasSucceeded);
  Icon SelectedSlot() const;

  // --- The creatures to choose from
  void ShowRoster();
  const SlotValidator& RecommendationsFor(const TeamSelectIcon& slot) const;
  // Where the list would be.
  void ShowHint(bool isListEmpty);
  // What the player could do so that somebody fits; empty when somebody does.
  std::string GetAdvice(const TeamSelectIcon& slot) const;
  void MarkCard(CreaturePickerCard& card) const;
  void MarkHealth(CreaturePickerCard& card, const Creature& creature) const;
  bool IsCreatureAvailable(const CreatureValidity& validity) const;
  bool HasCreatureFor(const TeamSelectIcon& slot) const;
  RestrictionsViewer::Lack FindLack(const TeamSelectIcon& slot) const;
  bool IsUnknown(const Ptr<Creature>& creature) const { return Engine::Contains(_unknown, creature); }

  // --- Leaving
  void OnClickStartChallenge();
  void StartChallenge();
  void OnNotStarted();
  void OnClickCloseButton();

  Ref<Engine::Image> _background;
  Ref<Text> _title, _description, _versus, _hint;
  Ref<TeamStage> _stage;
  Ref<Button> _infoButton, _closeButton, _startButton;
  Ref<Engine::SceneObject> _opponentRow, _playerRow;
  std::vector<Ref<Text>> _rowNames;
  std::vector<Ref<BrawlPerkView>> _rowPerks;
  Ref<RestrictionsViewer> _restrictionsViewer;
  Ref<CreaturePicker> _picker;
  Ref<PopupSortingRosterController> _sortingMenu;
  Ref<FilterMenu> _filterMenu;
  Engine::Template<TeamSelectIcon> _iconTemplate;

  Ptr<PveInitializeStrategy> _initStrategy;
  Creatures _creatures;  // that may take part
  Creatures _unknown;    // that could, if the player had met them
  std::vector<Icon> _playerSlots;
  int32_t _selectedIndex = -1;        // none
  Ptr<Creature> _offered;             // that the player could raise, or take as it is
  bool _takesThemAsTheyAre = false;   // once he has done so, he isn't asked again
  std::vector<std::string> _leftOut;  // of the last team, by their places
  TeamAction _startAction, _keepAction;
  AwaitedPush _match;
  bool _isStarting = false;  // the battle is being prepared: it is too late to leave
};

}  // namespace Zal
