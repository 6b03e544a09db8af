#pragma once
#include <cstdint>

namespace Zal {

class BrawlEvent;
class IBrawlPosPassive;
class MissionProgress;
struct PVEChallengeProgression;
class StoreItemObject;
enum class AchievementV2SectionType : int32_t;
enum class AepAttributeType : int32_t;
enum class BloodType;
enum class SorvelResourceType : int32_t;
enum class SubscriptionType : int32_t;
enum class TypeEmote : int32_t;

}  // namespace Zal
