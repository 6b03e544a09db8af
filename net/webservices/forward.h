// The classes of this folder, for headers that only refer to them.
#pragma once

namespace OrvexNet {

class DisabledServices;
class IHttpConnection;
class IHttpProtocol;
class Payload;
class RequestDispatcher;
class RequestError;
class Route;
class Status;
class StatusInfo;
class ValidatorLibrary;
class WebServiceRequest;

}  // namespace OrvexNet
