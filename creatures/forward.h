#pragma once
#include <cstdint>

namespace Zal {

class CreatureIconRosterController;
enum class CharacterSheetSection : int32_t { None, Prestige, OmegaEnhancement };
enum class CollectibleTeamTab : int32_t;
enum class EAttributeType : int32_t;
enum class RosterSection : int32_t;
enum class RosterSortingType : int32_t;

}  // namespace Zal
