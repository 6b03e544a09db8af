#pragma once
#include <cstdint>

namespace Zal {

class AbilityCooldownKeyValue;
class AbilityModel;
class AbilityPreview;
class AbilityResult;
class BattleEffect;
class BattleEffectDuration;
class BattleEndEventParameters;
class BattleModeDropdownEntry;
class BehaviourResult;
class HealthBar;
class HitResult;
class MatchPlayer;
class MatchResultUnit;
class MatchReward;
class MatchUpdate;
class MatchUpdate_MatchEnded;
class MatchUpdate_MatchPhaseChanged;
class MissionV2Save;
class PhaseAction;
class PlayerNameBanner;
class Result;
class Result_Effect;
class SpeedValueCause;
class Unit;
class UnitDescriptor;
class UnitResistance;
template <class T>
struct Keyed;
enum class AbilityPhase : int32_t;
enum class BannerAction : int32_t;
enum class BattleOutcome : int32_t;
enum class BottomHudViewMode : int32_t;
enum class EffectKind : int32_t;
enum class MatchPhase : int32_t;
enum class SpeedBarTrigger : int32_t;
enum class TutorialBattleActionId : int32_t;
enum class TutorialBattleInteractibleId : int32_t;

}  // namespace Zal
