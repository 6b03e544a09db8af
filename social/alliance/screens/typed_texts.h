// What players type for alliances: what a name can't have goes from the field at once, and they read and hear why.
#pragma once
#include "engine/interface/input_field.h"
#include "net/services/guild_records.h"

namespace Zal {

// Answers what was wrong with the name, or still is.
std::optional<OrvexNet::GuildTextFault> MendAlias(Engine::InputField& input);
// Answers the words for it, in the player's language.
std::string ExplainFault(OrvexNet::GuildTextFault fault, const std::string& typed, size_t longest);

}  // namespace Zal
