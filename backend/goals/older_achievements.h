// What the steps of the older achievements ask for, as a requirement that is counted like all others.
#pragma once
#include "data/records/achievements/legacy_achievements.h"
#include "data/records/features/requirement_data.h"

namespace Backend {

// None for a step that asks for nothing known. The server acts.
Engine::Ptr<Zal::RequirementData> RequirementOf(const Zal::AbstractAchievement& step);

}  // namespace Backend
