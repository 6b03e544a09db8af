// The classes of this folder, for headers that only refer to them.
#pragma once

namespace Orvex {

class DelegatingServiceProvider;
class IDisposable;
class IServiceProvider;
class ITickable;
class MasterServiceProvider;

}  // namespace Orvex
