// The classes of this folder, for headers that only refer to them.
#pragma once

namespace Orvex {

class GlimraEvent;
class GlimraObject;
class IGlimraTimeProvider;
struct ScheduledEvent;

}  // namespace Orvex
