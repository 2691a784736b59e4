// The texts that are shown before the string table has been loaded: by the boot windows, the update and the first
// steps of the login. One row for each, with all languages side by side.
#pragma once

#include <string>
#include <string_view>

namespace client {

// Reads as its text in the language that was chosen last.
struct StartText {
    const char* simplified;
    const char* english;
    const char* korean;
    const char* traditional;
    const char* initial = nullptr; // until a language is chosen; the simplified one where it is none

    const char* Get() const;
    operator std::string() const { return Get(); }
    operator std::string_view() const { return Get(); }
};

// `{0}` and its kin are filled in by whoever shows the text.
struct StringTable {
    // clang-format off
    static constexpr StartText STR_4{"确定", "Confirm", "확인", "確定"};
    static constexpr StartText STR_5{"取消", "Cancel", "취소", "取消"};
    static constexpr StartText STR_6{"网络环境检测，请稍等...", "Detecting network environment,please wait...", "네트워크 환경을 확인하고 있습니다. 잠시만 기다려 주세요...", "正在檢測網路環境，請稍候..."};
    static constexpr StartText STR_7{"检测网络({0}/{1})", "Detecting network({0}/{1})", "네트워크 확인 중({0}/{1})", "檢測網路({0}/{1})"};
    static constexpr StartText STR_8{"解析资源服域名失败，请稍后再尝试", "DNS failure, please try again later", "리소스 서버 주소를 찾을 수 없습니다. 잠시 후 다시 시도해 주세요", "解析資源伺服器網域名稱失敗，請稍後再試"};
    static constexpr StartText STR_9{"无法连接资源服，请稍后再尝试", "Server Connection failure,please try again later", "리소스 서버에 연결할 수 없습니다. 잠시 후 다시 시도해 주세요", "無法連接資源伺服器，請稍後再試"};
    static constexpr StartText STR_10{"资源服务器脚本运行失败", "Run script failure", "리소스 서버 스크립트 실행 실패", "資源伺服器腳本執行失敗"};
    static constexpr StartText STR_11{"获取安装包信息失败", "Data acquisition failure", "설치 패키지 정보를 가져오지 못했습니다", "獲取安裝包資訊失敗"};
    static constexpr StartText STR_13{"没有检测到可用网络，请检查网络是否正常！", "Network unconnected，please check it!", "사용 가능한 네트워크가 없습니다. 네트워크를 확인해 주세요!", "沒有檢測到可用網路，請檢查網路是否正常！"};
    static constexpr StartText STR_17{"更新包下载完毕，即将安装新版本！", "Update downloaded，start install!", "업데이트 다운로드가 완료되었습니다. 새 버전을 설치합니다!", "更新包下載完畢，即將安裝新版本！"};
    static constexpr StartText STR_21{"正在连接资源服务器...", "Connect to the server...", "리소스 서버에 연결 중...", "正在連接資源伺服器..."};
    static constexpr StartText STR_26{"游戏会话关闭，请检查您的网络！", "Session closed,please check your network!", "게임 세션이 종료되었습니다. 네트워크를 확인해 주세요!", "遊戲連線已關閉，請檢查您的網路！"};
    static constexpr StartText STR_39{"游戏资源有新版本,是否需要更新？", "New version is available now,want to update?", "새로운 게임 리소스가 있습니다. 업데이트하시겠습니까?", "遊戲資源有新版本，是否需要更新？"};
    static constexpr StartText STR_40{"更新包下载失败，程序即将退出！", "Update download failure，program closed!", "업데이트 다운로드에 실패하여 프로그램을 종료합니다!", "更新包下載失敗，程式即將退出！"};
    static constexpr StartText STR_47{"资源更新中...", "Resource Updating...", "리소스 업데이트 중...", "資源更新中...", "资源更新中(不需要额外流量，请耐心等待)..."};
    static constexpr StartText STR_48{"当前资源加载:{0:F1} MB,   总大小:{1:F1} MB,   速度:{2:F2} KB/s ", "Resource loading:{0:F1} MB,   Size:{1:F1} MB,   speed:{2:F2} KB/s ", "리소스 다운로드:{0:F1} MB,   전체:{1:F1} MB,   속도:{2:F2} KB/s ", "當前資源載入:{0:F1} MB,   總大小:{1:F1} MB,   速度:{2:F2} KB/s "};
    static constexpr StartText STR_49{"开始下载更新包...", "Update downloading...", "업데이트 다운로드 시작...", "開始下載更新包..."};
    static constexpr StartText STR_56{"开始本地验证...", "Local verifying...", "로컬 파일 확인 중...", "開始本地驗證..."};
    static constexpr StartText STR_57{"开始网络验证...", "Network verifying...", "네트워크 확인 중...", "開始網路驗證..."};
    static constexpr StartText STR_60{"正在验证更新文件...", "Update files verifying...", "업데이트 파일 확인 중...", "正在驗證更新檔案...", "正在验证更新文件(不消耗流量，请耐心等待)..."};
    static constexpr StartText STR_61{"正在获取服务器版本...", "Server version acquiring...", "서버 버전을 가져오는 중...", "正在獲取伺服器版本...", "正在获取服务器版本(不消耗流量，请耐心等待)..."};
    static constexpr StartText STR_72{"更新正在进行中，是否中断更新？", "Update processing，confirm to interrupt?", "업데이트가 진행 중입니다. 중단하시겠습니까?", "更新正在進行中，是否中斷更新？"};
    static constexpr StartText STR_77{"游戏资源有新版本(下载大小{0:F1} MB)\n是否开始下载？", "New version is available(Size{0:F1} MB)\nDownload now?", "새로운 게임 리소스가 있습니다(크기 {0:F1} MB)\n지금 다운로드하시겠습니까?", "遊戲資源有新版本(下載大小{0:F1} MB)\n是否開始下載？"};
    static constexpr StartText STR_79{"当前网络非WIFI环境，可能会产生流量费用\n是否继续下载？", "No WIFI connected,may cost traffic\nContinue to download?", "WIFI에 연결되어 있지 않아 데이터 요금이 발생할 수 있습니다\n다운로드를 계속하시겠습니까?", "當前網路非WIFI環境，可能會產生流量費用\n是否繼續下載？"};
    static constexpr StartText STR_80{"检测网络...", "Detecting network...", "네트워크 확인 중...", "檢測網路..."};
    static constexpr StartText STR_82{"更新文件出现错误，请稍候再试", "Update files error,please try again later", "업데이트 파일에 오류가 있습니다. 잠시 후 다시 시도해 주세요", "更新檔案出現錯誤，請稍後再試"};
    static constexpr StartText STR_83{"配置文件读取错误！", "Category error！", "설정 파일을 읽을 수 없습니다!", "設定檔讀取錯誤！"};
    static constexpr StartText STR_84{"获取当前应用程序版本信息失败！", "Version data acquisition failure", "현재 프로그램 버전 정보를 가져오지 못했습니다!", "獲取當前應用程式版本資訊失敗！"};
    static constexpr StartText STR_85{"本地版本列表读取错误，无法更新！", "Local list error,update failure!", "로컬 버전 목록을 읽을 수 없어 업데이트할 수 없습니다!", "本地版本列表讀取錯誤，無法更新！"};
    static constexpr StartText STR_86{"服务器版本列表读取错误，无法更新！", "Server list error，update failure!", "서버 버전 목록을 읽을 수 없어 업데이트할 수 없습니다!", "伺服器版本列表讀取錯誤，無法更新！"};
    static constexpr StartText STR_87{"您取消了更新游戏包，程序即将退出！", "Update cancelled，program closed!", "업데이트를 취소하여 프로그램을 종료합니다!", "您取消了更新遊戲包，程式即將退出！"};
    static constexpr StartText STR_90{"您的网络不给力，请稍候再试！", "Network unconnected，please try again later!", "네트워크가 불안정합니다. 잠시 후 다시 시도해 주세요!", "您的網路不穩定，請稍後再試！"};
    static constexpr StartText STR_92{"连接超时,请重新登录！", "Connect time-out,please re-login", "연결 시간이 초과되었습니다. 다시 로그인해 주세요!", "連線逾時，請重新登入！"};
    static constexpr StartText STR_93{"服务器无法连接，请重新选服！", "Server unconnected，please re-login", "서버에 연결할 수 없습니다. 다른 서버를 선택해 주세요!", "伺服器無法連接，請重新選擇伺服器！"};
    static constexpr StartText STR_94{"资源服务器无法访问", "Resource server access error", "리소스 서버 접속 불가", "資料庫無法訪問"};
    static constexpr StartText STR_96{"下载资源文件出错", "Resource files download error", "리소스 파일 다운로드 오류", "下載資源檔案出錯"};
    static constexpr StartText STR_97{"连接资源服务器错误", "Resource server connect error", "리소스 서버 접속 오류", "連結資料庫錯誤"};
    static constexpr StartText STR_98{"打包配置文件错误:PLATFORM_AUTH_URL字段是空", "Category error:PLATFORM_AUTH_URLField is empty", "패키지 설정 파일 오류:PLATFORM_AUTH_URL 항목이 비어 있습니다", "打包設定檔錯誤:PLATFORM_AUTH_URL欄位是空的"};
    static constexpr StartText STR_99{"打包配置文件错误:tolvane_spid字段是空", "Category error:tolvane_spidField is empty", "패키지 설정 파일 오류:tolvane_spid 항목이 비어 있습니다", "打包設定檔錯誤:tolvane_spid欄位是空的"};
    static constexpr StartText STR_100{"游戏版本过低,请更新后再进入游戏!", "Version is too old,please update now", "게임 버전이 낮습니다. 업데이트 후 접속해 주세요!", "遊戲版本過低，請更新後再進入遊戲！"};
    static constexpr StartText STR_1000{"正在解压资源", "Resource uncompressing", "리소스 압축 해제 중", "正在解壓資源", "正在解压资源(不需要额外流量，请耐心等待)"};
    static constexpr StartText STR_1001{"首次启动游戏解压资源{0}/{1}，(不消耗流量)", "Resource uncompressing{0}/{1}(No traffic consumption)", "첫 실행 리소스 압축 해제 중 {0}/{1}(데이터를 사용하지 않습니다)", "首次啟動遊戲解壓資源{0}/{1}(不消耗流量)", "首次启动游戏解压资源{0}/{1}(不需要额外流量，请耐心等待)"};
    static constexpr StartText STR_1002{"解压资源失败,请检查磁盘是否有足够空间", "Resource uncompressing failure,please check if the disk has enough space", "리소스 압축 해제에 실패했습니다. 저장 공간을 확인해 주세요", "解壓資源失敗，請檢查磁碟是否有足夠空間"};
    static constexpr StartText STR_1003{"检测到您当前语言为简体中文\n为更好体验游戏您需要下载简体中文", "Current\u00A0language:English Traditional\nFor a\u00A0better\u00A0game\u00A0experience,please\u00A0download\u00A0English\u00A0Traditional\u00A0package", "현재 시스템 언어가 한국어 간체 로 설정 되어있습니다\n원활한 게임을 위하여 한국어 간체 를 다운로드 해주세요.", "檢測到您當前語言為繁體中文\n為更好體驗遊戲您需要下載繁體中文"};
    static constexpr StartText STR_1004{"提示", "Tips", "알림", "提示"};
    // clang-format on
};

class MutilLanStringTable {
public:
    // Takes the language that is stored as "GameLang": 6 simplified Chinese, 10 English, 23 Korean, 40 traditional
    // Chinese. Without one it is English; any other number changes nothing.
    static void SwitchLang();
};

} // namespace client
