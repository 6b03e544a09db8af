#pragma once
#include <cstdint>

namespace Zal {

class ClientEvent;
class WBReturnerPass;
enum class GameState : int32_t;  // GameStateController::GameState
enum class MainMenuScene : int32_t;

}  // namespace Zal
