/*
 * Starts the Google provider with a web client id from a built-in settings asset and requests an
 * auth code.
 */
#include "online/signin/GoogleManager.h"

#include "engine/assets/Assets.h"

namespace game {

namespace {

class GoogleSignInSettings : public DataAsset {
 public:
  std::string WebClientIdForAndroid, WebClientIdForIos;
  FIELDS(GoogleSignInSettings, WebClientIdForAndroid, WebClientIdForIos)
};
REGISTER_ASSET(GoogleSignInSettings)

}  // namespace

void GoogleManager::Init() {
  const auto settings = Assets::LoadBuiltIn<GoogleSignInSettings>("GoogleSignInSettings");
  // If the asset can't be loaded, the provider is still set up, with an empty id.
  SignInProvider::Init(
      {.webClientId = settings ? settings->WebClientIdForAndroid : "", .needsAuthCode = true});
}

}  // namespace game
