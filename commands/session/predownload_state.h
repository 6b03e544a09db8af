// The server remembers for each player how far he has downloaded content ahead of its use.
#pragma once
#include "commands/framework/messages.h"

namespace Zal {

struct PredownloadState {
  void Describe(Fields& fields);

  std::string Flow;
  std::string AssetsVersion;
  std::string Status;
  std::string GameVersion;
};

class GetPredownloadState_Response : public SfcResponse, public PredownloadState {
 public:
  void Describe(Fields& fields) override;
};

class GetPredownloadState_Request : public SfcRequestFor<GetPredownloadState_Response> {};

class SetPredownloadState_Response : public SfcResponse {};

class SetPredownloadState_Request : public SfcRequestFor<SetPredownloadState_Response>,
                                    public PredownloadState {
 public:
  void Describe(Fields& fields) override;
};

}  // namespace Zal
