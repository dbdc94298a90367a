/*
 * Sorts the error codes for two uses: ToErrorString gives the string that stands for a code, with
 * several codes sharing one, and IsAccountLost picks out those after which a remembered login is
 * of no more use.
 */
#include "online/ServerError.h"

namespace game {

const char* ServerError::ToErrorString(int code) {
  switch (code) {
    case INTERNET_ERROR:
      return "INTERNET_ERROR";
    case LOGIN_UNKNOW_ERROR:
      return "LOGIN_UNKNOW_ERROR";
    case BIND_UNKNOW_ERROR:
      return "BIND_UNKNOW_ERROR";
    case REGISTER_UNKNOW_ERROR:
      return "REGISTER_UNKNOW_ERROR";
    case VERIFY_ERROR:
      return "VERIFY_ERROR";
    // The same key as the tip in AccountManager::TellOfFailedSaves.
    case PROGRESS_UNWRITTEN:
      return "Save_Archive_Fail";
    case LOGINING:
      return "LOGINING";
    // This string speaks of a gift exchange, so other successes need a text of their own.
    case SUCCESS:
      return "EXCHANGEGIFT_SUCCESS";
    // One string for both, so it doesn't tell whether the name or the password was wrong.
    case USER_PASSWORD_ERROR:
    case USERNAME_ERROR:
      return "LOGIN_ERROR";
    case USERNAME_PWD_REQUIRE:
    case USERNAME_EXISTED:
      return "REGISTER_ERROR";
    case DORV_TOKEN_ALREADY_BINDED:
      return "ALREADY_BIND";
    case DORV_ACCOUNT_TYPE_ALREADY_BINDED:
      return "TYPE_ALREADY_BIND";
    case DORV_ACCOUNT_UNBINDED:
    case DORV_ACCOUNT_INVALID_TOKEN:
      return "DORV_ACCOUNT_UNBINDED";
    case DORV_ACCOUNT_GAMING_ANOTHER_DEVICE:
      return "DORV_ACCOUNT_GAMING_ANOTHER_DEVICE";
    case NICKNAME_EXISTED:
      return "NICKNAME_EXISTED";
    case DORV_REDEEM_CODE_EXPIRED:
      return "DORV_REDEEM_CODE_EXPIRED";
    case DORV_REDEEM_CODE_REDEEMED:
      return "DORV_REDEEM_CODE_REDEEMED";
    case DORV_REDEEM_CODE_INVALID:
      return "DORV_REDEEM_CODE_INVALID";
    case DORV_MAIL_INVALID:
      return "DORV_MAIL_INVALID";
    case DORV_MAIL_ATTACHED:
      return "DORV_MAIL_ATTACHED";
    case CHANGENAME_BADREQUEST:
      return "CHANGENAME_BADREQUEST";
    case CHANGENAME_NOTHINGFOUND:
      return "CHANGENAME_NOTHINGFOUND";
    case CHANGENAME_SERVER_ERROR:
      return "CHANGENAME_SERVER_ERROR";
    case CHANGENAME_NAME_ILLEGAL:
      return "CHANGENAME_NAME_ILLEGAL";
    default:
      return "UNKOWN_ERROR";
  }
}

// LoginToServer forgets the remembered login on these codes. A passing failure such as
// INTERNET_ERROR must stay out, or a lost connection would cost the player the login.
bool ServerError::IsAccountLost(int code) {
  return code == USERNAME_ERROR || code == USER_PASSWORD_ERROR || code == DORV_ACCOUNT_UNBINDED ||
         code == DORV_ACCOUNT_INVALID_TOKEN;
}

}  // namespace game
