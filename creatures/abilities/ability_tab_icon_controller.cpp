/*
 * Shows an ability's icon on a tab, along with what still locks it. Init draws the icon from the
 * model, then sets the state that FindLockedDetails works out from the creature's milestones and
 * level.
 */
#include "creatures/abilities/ability_tab_icon_controller.h"

#include <algorithm>

#include "commands/creatures/creature.h"
#include "data/records/creatures/creature_milestone_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/interface/layout_element.h"

namespace Zal {

namespace {

// The one that brings a passive which is no ability; -1 for what the creature has from the beginning.
int32_t MilestoneOf(const CreatureMilestoneData& track, const Ptr<PassiveStaticData>& wanted) {
  const auto brings = [&](const Ptr<MilestoneBaseNode>& node) {
    const auto passive = node.As<MilestonePassive>();
    return passive && passive->Passive.GetNoWarning() == wanted;
  };
  const auto found = std::ranges::find_if(track.Milestones, [&](const MilestoneNode& milestone) {
    return std::ranges::any_of(milestone.Nodes, brings);
  });
  // The position in the track, counted from 0: a passive brought by the third milestone gives 2.
  return found == track.Milestones.end() ? -1 : static_cast<int32_t>(found - track.Milestones.begin());
}

}  // namespace

LockedDetails FindLockedDetails(const Ptr<Creature>& creature, const AbilityModel& ability) {
  const Ptr<CreatureMilestoneData> milestones =
      creature && creature->Data ? creature->Data->Milestone.GetNoWarning() : nullptr;
  // With no creature or no milestone track nothing can be locked. The tiny passive has neither
  // item nor passive record, so it counts as available too.
  if (!milestones || (!ability.AbilityItem && !ability.Passive)) return {MilestoneState::AVAILABLE};
  // Where a rule lowers the creature's level, it has all milestones of that level.
  const bool isClamped = creature->Level < creature->Metadata.Get<int32_t>("LevelClamped");
  // With a LevelClamped of 40 and a level of 35, the milestone level is worked out from 35; at
  // level 40 the creature's own is used.
  const int32_t milestoneLevel =
      isClamped ? milestones->GetMilestoneLevel(creature->Level) : creature->MilestoneLevel;
  // A passive without an item has no ability Guid to look up, so its milestone is found by
  // position.
  if (!ability.AbilityItem)
    return milestones->GetLockedDetails(MilestoneOf(*milestones, ability.Passive), milestoneLevel,
                                        creature->Level);
  return milestones->GetLockedDetails(ability.AbilityItem->Ability.Guid, milestoneLevel, creature->Level);
}

void AbilityTabIconController::Describe(Fields& fields) {
  fields("_toggle", _toggle, Engine::OnSameObject{});
  fields("_icon", _icon);
}

void AbilityTabIconController::ArrangeTemplate() {
  AbilityIconApplier::TakeRoom(*this, AbilityIconApplier::SIDE + 30);
  // Taken out of the layout, the icon can have its own square size, 30 less than the room taken
  // for the tab.
  _icon->Sibling<Engine::LayoutElement>().IgnoresLayout = true;
  Engine::RectOf(*_icon).SetSize({AbilityIconApplier::SIDE, AbilityIconApplier::SIDE});
}

// The creature may be null; the icon then shows the ability as available.
void AbilityTabIconController::Init(const AbilityModel& model, const Ptr<Creature>& creature) {
  _icon->SetIcon(model);
  _icon->SetState(FindLockedDetails(creature, model));
}

}  // namespace Zal
