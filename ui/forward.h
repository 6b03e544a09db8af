#pragma once
#include <cstdint>

namespace Zal {

class ButtonClickParameters;
enum class EventRewardListTab : int32_t;
enum class LegacyIconBadgeTab : int32_t;
enum class PlayerInfoTab : int32_t;
enum class PopupWelcomeBackGiftVersion : int32_t;
enum class RateAnswer : int32_t;
enum class SequencedScreen : int32_t;
enum class SequencedScreenState : int32_t;
enum class ShopCategory : int32_t;
enum class TopBarLayout : int32_t;
enum class Unlockable : int32_t;

}  // namespace Zal
