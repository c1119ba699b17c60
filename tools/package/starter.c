// "Five Chairs.exe": starts the game out of the folder "game" beside it, and says what is wrong when that isn't there.
// .NET has such a program, too, but that one says nothing to whoever starts it inside of the ZIP or drags it to the desktop.
#include <windows.h>

int _CRT_glob = 0; // a * among the arguments is for the game

static const struct { WORD language; const wchar_t *text; } messages[] = {
    { LANG_ENGLISH, L"The folder “game” isn't beside this program. Please unpack the whole ZIP first (right click, “Extract All…”) and start “Five Chairs” in the new folder. For your desktop, make a shortcut." },
    { LANG_FRENCH, L"Le dossier « game » n'est pas à côté de ce programme. Décompressez d'abord tout le ZIP (clic droit, « Extraire tout… »), puis lancez « Five Chairs » dans le nouveau dossier. Sur le bureau, mettez un raccourci." },
    { LANG_SPANISH, L"La carpeta «game» no está junto a este programa. Primero descomprime todo el ZIP (clic derecho, «Extraer todo…») y después abre «Five Chairs» en la carpeta nueva. En el escritorio pon un acceso directo." },
    { LANG_ITALIAN, L"La cartella «game» non è accanto a questo programma. Prima estrai tutto lo ZIP (clic destro, «Estrai tutto…»), poi avvia «Five Chairs» nella nuova cartella. Sul desktop metti un collegamento." },
    { LANG_GERMAN, L"Der Ordner „game“ liegt nicht neben diesem Programm. Entpacke zuerst das ganze ZIP (Rechtsklick, „Alle extrahieren…“) und starte „Five Chairs“ im neuen Ordner. Auf den Desktop gehört eine Verknüpfung." },
    { LANG_RUSSIAN, L"Рядом с этой программой нет папки «game». Сначала распакуйте весь ZIP (правая кнопка мыши, «Извлечь все…»), затем запустите «Five Chairs» в новой папке. Для рабочего стола создайте ярлык." },
    { LANG_PORTUGUESE, L"A pasta \"game\" não está ao lado deste programa. Primeiro extraia o ZIP inteiro (clique direito, \"Extrair Tudo…\") e depois abra o \"Five Chairs\" na nova pasta. Na área de trabalho, coloque um atalho." },
    { LANG_CHINESE, L"这个程序旁边没有“game”文件夹。请先解压整个 ZIP（右键单击，选择“全部解压缩…”），然后在新文件夹中启动“Five Chairs”。想放到桌面上，请创建快捷方式。" },
    { LANG_JAPANESE, L"このプログラムと同じ場所に「game」フォルダーがありません。まず ZIP 全体を展開し（右クリックして「すべて展開…」）、新しいフォルダーの「Five Chairs」を起動してください。デスクトップにはショートカットを置きます。" },
    { LANG_TURKISH, L"\"game\" klasörü bu programın yanında değil. Önce ZIP'in tamamını açın (sağ tıklayın, \"Tümünü Ayıkla…\"), sonra yeni klasördeki \"Five Chairs\"ı başlatın. Masaüstüne bir kısayol koyun." },
    { LANG_KOREAN, L"이 프로그램 옆에 \"game\" 폴더가 없습니다. 먼저 ZIP 전체의 압축을 풀고(마우스 오른쪽 버튼, \"압축 풀기…\") 새 폴더에서 \"Five Chairs\"를 실행하세요. 바탕 화면에는 바로 가기를 만드세요." },
};

static int explain(void)
{
    const wchar_t *text = messages[0].text;
    for (size_t i = 0; i < sizeof messages / sizeof *messages; i++)
        if (messages[i].language == PRIMARYLANGID(GetUserDefaultUILanguage()))
            text = messages[i].text;
    MessageBoxW(NULL, text, L"Five Chairs", MB_ICONINFORMATION | MB_SETFOREGROUND);
    return 2;
}

// .NET's own way in: the arguments, then this program, the folder of .NET, and the program to run.
typedef int (*Host)(int, const wchar_t **, const wchar_t *, const wchar_t *, const wchar_t *);

// As long as Windows allows.
static wchar_t self[32768], folder[32768], library[32768], program[32768];

int wmain(int count, const wchar_t **arguments)
{
    DWORD length = GetModuleFileNameW(NULL, self, ARRAYSIZE(self));
    while (length > 0 && self[length - 1] != L'\\')
        length--;
    if (length + 32 > ARRAYSIZE(self))
        return explain();
    wcsncpy(folder, self, length);
    wcscat(folder, L"game");
    wcscat(wcscpy(library, folder), L"\\hostfxr.dll");
    wcscat(wcscpy(program, folder), L"\\FiveChairs.dll");

    HMODULE dotnet = GetFileAttributesW(program) == INVALID_FILE_ATTRIBUTES ? NULL : LoadLibraryW(library);
    Host run = dotnet ? (Host)(void *)GetProcAddress(dotnet, "hostfxr_main_startupinfo") : NULL;
    return run ? run(count, arguments, self, folder, program) : explain();
}
