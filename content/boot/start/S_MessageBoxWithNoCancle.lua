return include "boot/start/parts.part".messageBox("S_MessageBoxWithNoCancle", false)
