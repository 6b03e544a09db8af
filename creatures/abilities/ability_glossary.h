// The terms that the description of an ability uses, each explained once.
#pragma once
#include "creatures/abilities/ability_model.h"

namespace Zal {

// A block for each term, of both halves where an ability has two. Terms without a title, a description or an icon are
// left out.
Ptr<AbilityDescriptionModel> MakeGlossary(const AbilityModel& model);

}  // namespace Zal
