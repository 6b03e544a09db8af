// Whether the player is a member of the maker's club, which only analytics want to know.
#pragma once
#include "engine/tasks/task.h"
#include "net/webservices/web_service_request.h"

namespace Zal {

struct GetVipStatusResponse : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  bool IsVip = false;
};

class GetVipStatus : public OrvexNet::WebServiceCall<OrvexNet::NoBody, GetVipStatusResponse> {
 public:
  GetVipStatus() : WebServiceCall(OrvexNet::Routes::OutsideServices, OrvexNet::HttpMethod::Get, "vip") {}
};

// Asks, and raises EventDelegate::PellithClubStatusChecked. Without an answer nothing changes.
Engine::Task<> UpdatePellithClubStatus();

}  // namespace Zal
