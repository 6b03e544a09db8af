// The classes of this folder, for headers that only refer to them.
#pragma once

namespace Kestova {

class CachedHttpService;
struct HttpGlobals;
struct HttpRequest;
struct HttpResponse;
class IHttpService;
class JsonHttpService;
class NetworkState;

}  // namespace Kestova
