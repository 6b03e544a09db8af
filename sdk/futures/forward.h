// The classes of this folder, for headers that only refer to them.
#pragma once

namespace Kestova {

template <class T = void>
class IFuture;
template <class T = void>
class ISettableFuture;
class IExecutor;
class NativeExecutor;

}  // namespace Kestova
