// The digest that ties a request to its session and to the client's own code. Any thread, while nobody
// changes the request.
#pragma once
#include <string>
#include <string_view>

#include "net/protocol/session_value.h"

namespace OrvexNet {

class GameServerMap;

// 32 lower-case hexadecimal digits over the command id, the word that client and server share, the session's
// salt, and every field of the request whose key doesn't begin with an underscore; its previous hash doesn't
// count.
std::string GenerateHash(const GameServerMap& request, std::string_view commandId, std::string_view salt,
                         std::string_view sharedWord);

// Appends a value as it enters the digest: texts and numbers as they read, lists and maps without anything
// between their values, maps in the order of their keys.
void WriteHash(const SessionValue& value, std::string& output);

}  // namespace OrvexNet
