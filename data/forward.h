#pragma once
#include <cstdint>

namespace Zal {

class BrawlEvent;
class IBrawlPosPassive;
struct PVEChallengeProgression;
class StoreItemObject;
enum class AchievementV2SectionType : int32_t;  // AchievementV2Data::AchievementV2SectionType
enum class AepAttributeType : int32_t;          // AepTierData::AttributeType
enum class SorvelResourceType : int32_t;        // ResourceTypeData::SorvelResourceType
enum class SubscriptionType : int32_t;
enum class TypeEmote : int32_t;

}  // namespace Zal
