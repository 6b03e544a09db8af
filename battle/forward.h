#pragma once
#include <cstdint>

namespace Zal {

class AbilityModel;
class AbilityPreview;
class AbilityResult;
class BattleEffect;
class BattleEndEventParameters;
class BattleModeDropdownEntry;
class HealthBar;
class HealthBarNamePlate;
class HitResult;
class MatchResultUnit;
class MatchUpdate;
class MatchUpdate_MatchEnded;
class MissionV2Save;
class Result;
class SpeedValueCause;
class TutorialBattleInteractibleBase;
class Unit;
class UnitDescriptor;
enum class AbilityPhase : int32_t;   // IntendedAbility::AbilityPhase
enum class BannerAction : int32_t;   // BattleTopBarFlow::TypeAction
enum class BattleOutcome : int32_t;  // ResultLayoutController::Result
enum class BottomHudViewMode : int32_t;
enum class MatchPhase : int32_t;       // MatchController::MatchPhase
enum class SpeedBarTrigger : int32_t;  // HealthBar::SpeedBarTriggerEnum
enum class TutorialBattleActionId : int32_t;
enum class TutorialBattleInteractibleId : int32_t;

}  // namespace Zal
