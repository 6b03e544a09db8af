#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "features/augmented_reality/capture/film_left_over.h"

namespace Zal {

const Setup CAPTURES([](Engine::World& world) { DefineManager<FilmLeftOver>(world); });

}  // namespace Zal
