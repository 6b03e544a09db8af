#pragma once
#include <cstdint>

namespace Zal {

enum class GameState : int32_t;
enum class MainMenuScene : int32_t;
enum class NetworkErrorPopupType : int32_t;

}  // namespace Zal
