// The classes of this folder, for headers that only refer to them.
#pragma once

namespace Orvex {

class ISpan;
class ISpanListener;
class ISpanReader;
class ITracer;
class ITracerProvider;

}  // namespace Orvex
