// Where players without GPS play, and whether they know about that mode: the server remembers both.
#pragma once
#include "commands/framework/network_command.h"

namespace Zal {

struct GpsLessCommandParameters {
  static constexpr const char* GPSLESS_LOCATION_GUID = "gllg";
  static constexpr const char* FORCE_NEW_LOCATION = "glfm";
  static constexpr const char* GPSLESS_INFO_POPUP_SEEN = "glips";
};

class GpsLessSetMapMode_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::string GpsLessLocationGuid;
};

class GpsLessSetMapMode_Request : public SfcRequestFor<GpsLessSetMapMode_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string GpsLessLocationGuid;
  bool GpsLessForceMigration = false;
};

// Whoever asks passes a Parameters::CALLBACK_PARAM, a std::function<void()>, to hear of its end, whatever that is.
class GpsLessSetMapMode_Dispatcher : public NetworkCommand<GpsLessSetMapMode_Request> {
 public:
  explicit GpsLessSetMapMode_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GPSLESS_SET_MAP_MODE) {}

 protected:
  void Fill(GpsLessSetMapMode_Request& request) override;
  void CommandCallBack(const Ptr<GpsLessSetMapMode_Response>& response) override;
};

class GpsLessSetInfoPopupSeen_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  bool GpsLessInfoPopupSeen = false;
};

class GpsLessSetInfoPopupSeen_Request : public SfcRequestFor<GpsLessSetInfoPopupSeen_Response> {
 public:
  void Describe(Fields& fields) override;
  bool GpsLessInfoPopupSeen = false;
};

class GpsLessSetInfoPopupSeen_Dispatcher : public NetworkCommand<GpsLessSetInfoPopupSeen_Request> {
 public:
  explicit GpsLessSetInfoPopupSeen_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GPSLESS_SET_INFO_POPUP_SEEN) {}

 protected:
  void Fill(GpsLessSetInfoPopupSeen_Request& request) override;
  void CommandCallBack(const Ptr<GpsLessSetInfoPopupSeen_Response>& response) override;
};

}  // namespace Zal
