// What happens when the player taps a mission on the campaign's map: somebody tells him what it is about, then he sees what it
// takes to win it, and can begin.
#pragma once
#include <string>

namespace Zal {

void StartToShowDialogs(const std::string& missionGuid);

}  // namespace Zal
