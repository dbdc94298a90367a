// The result codes of the game server, and of the game itself on the way to it.
#pragma once

namespace game {

struct ServerError {
  enum Code {
    INTERNET_ERROR = 0,      // the call failed
    LOGIN_UNKNOW_ERROR = 1,  // a login failed before it reached the server
    BIND_UNKNOW_ERROR = 2,
    REGISTER_UNKNOW_ERROR = 3,
    VERIFY_ERROR = 4,
    PROGRESS_UNWRITTEN = 5,  // the disk doesn't take what a login or a gift code notes first
    LOGINING = 118,          // another login is under way
    UNKOWN_ERROR = 119,
    SUCCESS = 200,
    SET_SKIP_GAME_FAIL = 10001,
    USER_PASSWORD_ERROR = 10004,
    APPID_NOT_EXIST = 10005,
    SESSION_KEY_ILLEGAL = 10006,
    USERNAME_PWD_REQUIRE = 10007,
    USERNAME_EXISTED = 10008,
    USERNAME_ERROR = 10009,
    TOKEN_ERROR_OR_EXCEED = 10010,
    SERVER_NOT_EXIST = 10011,
    GAMEKEY_OR_VERSION_NOT_EXIST = 10012,
    MSG_CHECK_ERROR = 10013,
    OPENID_NOT_EXIST = 10014,
    DORV_NO_RANKDATA = 10015,
    GAMEKEY_NOT_EXIST = 10102,
    GAMEKEY_VERSION_NOT_EXIST = 10602,
    SDK_NOT_EXIST = 10702,
    SDK_HANDLER_NOT_EXIST = 10704,
    DORV_INVALID_PARAMETER = 11000,
    DORV_TOKEN_ALREADY_BINDED = 11001,
    DORV_ACCOUNT_TYPE_ALREADY_BINDED = 11002,
    DORV_ACCOUNT_UNBINDED = 11003,
    DORV_ACCOUNT_INVALID_TOKEN = 11004,
    DORV_ACCOUNT_GAMING_ANOTHER_DEVICE = 11005,
    NICKNAME_EXISTED = 11006,
    DORV_REDEEM_CODE_EXPIRED = 12000,
    DORV_REDEEM_CODE_REDEEMED = 12001,
    DORV_REDEEM_CODE_INVALID = 12002,
    DORV_MAIL_INVALID = 13001,
    DORV_MAIL_ATTACHED = 13002,
    CHANGENAME_BADREQUEST = 20001,
    CHANGENAME_NOTHINGFOUND = 20002,
    CHANGENAME_SERVER_ERROR = 20003,
    CHANGENAME_NAME_ILLEGAL = 20004,
  };
  // The key of the text that tells the player.
  static const char* ToErrorString(int code);
  // Whether a login was refused for good: the server will never take that account.
  static bool IsAccountLost(int code);
};

}  // namespace game
