#include "core/setup/setup.h"

#include "ui/battle/mode_parts.h"
#include "ui/emotes/emote_canvas.h"

namespace Zal {

const Setup EMOTES([](Engine::World& world) {
  DefineBattlePart<EmoteCanvas>(world, &GameModeSettings::IsGameModeWithEmote);
});

}  // namespace Zal
