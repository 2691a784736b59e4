return object "CommonItem" {}
