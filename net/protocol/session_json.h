// Content that is written as JSON and travels in the session protocol, and back. Real numbers, which the protocol
// doesn't have, travel as texts. Any thread.
#pragma once
#include "base/json/json_value.h"
#include "net/protocol/session_value.h"

namespace OrvexNet {

SessionValue FromJson(const Orvex::JsonValue& json);
Orvex::JsonValue ToJson(const SessionValue& value);

}  // namespace OrvexNet
