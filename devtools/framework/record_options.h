// What developers choose from the game's data, by the names that its authors gave. Their keys are GUIDs.
#pragma once
#include "devtools/framework/debug_menu.h"

namespace Zal {

// Those that can be met in a part of the game. Species that are no longer in use are never listed.
enum class CreatureDisplayCondition { None, EnabledInLab, EnabledInBattle, EnabledInGeo };
std::vector<DebugOption> CreatureOptions(CreatureDisplayCondition condition = CreatureDisplayCondition::None);
// Of one species.
std::vector<DebugOption> SkinOptions(const std::string& creatureGuid);

// The name of a record in such a list; empty when there is none.
std::string NameOfOption(const std::vector<DebugOption>& options, const std::string& key);

}  // namespace Zal
