// Where players without GPS play, and whether they know about that mode: the server remembers both.
#pragma once
#include "commands/framework/messages.h"

namespace Zal {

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

}  // namespace Zal
