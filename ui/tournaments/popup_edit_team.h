// Where the player changes his team for a tournament: its eight places, and below them the creatures that may fight in it,
// with a mark on those that can't join the selected place. Nothing changes until he confirms; then
// EventDelegate::TeamEdited tells.
#pragma once
#include <map>

#include "commands/tournaments/tournament_event.h"
#include "creatures/picker/creature_slot.h"
#include "ui/popups/popup.h"
#include "ui/tournaments/tournament_team.h"

namespace Zal {

class PopupEditTeam : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupEditTeam";
  static constexpr Key<Ptr<ITournamentEvent>> TOURNAMENT_EVENT = "TournamentEvent";

  // Nothing happens once the tournament is over.
  static void OpenFor(const Engine::Ptr<ITournamentEvent>& tournament);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  using Creatures = TournamentTeam::Creatures;

  void LoadRuleIcons();
  void SelectSlot(size_t place);
  void Pick(const Engine::Ptr<Creature>& creature);
  void ShowTeam();
  void ShowRoster();
  bool IsInTeam(const Creature& creature) const;
  // Those that fight better in this tournament come first, as far as the list is sorted by that.
  int32_t RankOf(const Creature& fighter) const;
  void MarkCard(CreaturePickerCard& card) const;
  // The rule of the team that keeps the creature out of the selected place; none when it may join.
  Ptr<ITournamentTeamRuleData> FindProhibitingRule(const Creature& creature) const;
  void OnValidateTeam();

  Ref<Engine::Image> _background;
  Ref<Text> _title, _hint;
  std::vector<Ref<CreatureSlot>> _slots;
  Ref<CreaturePicker> _picker;
  Ref<Button> _doneButton, _closeButton;
  Ref<PopupSortingRosterController> _sortingMenu;
  Ref<FilterMenu> _filterMenu;

  Engine::Ptr<ITournamentEvent> _tournamentEvent;
  Creatures _team;
  size_t _selected = 0;
  std::map<const ITournamentTeamRuleData*, Ptr<Engine::Sprite>> _teamRuleIcons;
};

}  // namespace Zal
