// What the missions of alliances ask for, as a requirement that is counted like all others.
#pragma once
#include "data/records/events/objective_item.h"
#include "data/records/features/requirement_data.h"

namespace Backend {

// None for an objective that asks for nothing known. The server acts.
Engine::Ptr<Zal::RequirementData> RequirementOf(const Zal::ObjectiveItem& objective);

}  // namespace Backend
