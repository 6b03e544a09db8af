// What can be wrong with a creature's model, from whether it is there at all to where effects sit on it. Each check tells what
// it has found; an error before those of effects ends them, since the later ones stand on the earlier.
#pragma once
#include <functional>

#include "devtools/viewer/viewer_events.h"

namespace Zal {

// The part of the model that it is about comes last, or none.
using TellValidation = std::function<void(ValidationLevel, CreatureValidation, const std::string& message,
                                          const ViewerEvents::Object& part)>;

// Without a model, the species tells why. Either may be none.
void ValidateModel(const ViewerEvents::Object& model, const Engine::Ptr<CreatureStaticData>& species,
                   CreatureType type, const TellValidation& tell);

}  // namespace Zal
